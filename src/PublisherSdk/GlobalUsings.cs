// What a caller adds to an event, and the same with every value as a text, as the partners' trackers take it.
global using CustomData = System.Collections.Generic.IDictionary<string, object?>;
global using TextMap = System.Collections.Generic.IReadOnlyDictionary<string, string?>;
