namespace Klavern.Engine.Synthesis;

/// <summary>How loud an overtone is, by its number (from 1), its pitch and how hard the instrument is played (0 to 1).</summary>
public delegate double Overtones(int number, double hertz, double force);

/// <summary>Pitches by their number on a keyboard: 60 is the middle C, 69 the A of 440 hertz.</summary>
public static class Pitch
{
    public static double Hertz(double key) => 440 * Math.Pow(2, (key - 69) / 12);
}
