import '../../src/shell/entry';
