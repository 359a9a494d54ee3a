namespace Klavern;

/// <summary>One note of an instrument, one channel.</summary>
/// <param name="key">Its pitch's number on a keyboard.</param>
/// <param name="force">From 0 to 1.</param>
internal delegate float[] Instrument(int key, double seconds, double force);
