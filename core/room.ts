import { getHeapStatistics } from 'node:v8';
import { refuse } from './router';

/** In bytes as they were sent. What is kept of them takes several times the room. */
const most = getHeapStatistics().heap_size_limit / 4;

/** What people have the service keep: nobody more than a fourth of what is left, so that there is always some for others. */
class Room {
  private readonly kept = new Map<string, number>();
  private all = 0;

  /** Does something that keeps so much. What is refused takes no room. */
  keep<Done>(person: string, size: number, act: () => Done): Done {
    const own = (this.kept.get(person) ?? 0) + size;
    if (own > (most - this.all) / 4) return refuse(409, 'room_full');
    const done = act();
    this.kept.set(person, own);
    this.all += size;
    return done;
  }
}

/** Photos and files leave theirs to orders, sales and the like. */
export const roomForRecords = () => new Room();
export const roomForFiles = () => new Room();
