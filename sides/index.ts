import '../src/shell/entry';
