namespace Klavern.Scheduling;

public enum TrackDirections { TURN_RIGHT, TURN_LEFT }
