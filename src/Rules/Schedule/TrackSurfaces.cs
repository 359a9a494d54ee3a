namespace Klavern.Scheduling;

public enum TrackSurfaces { DIRT, GRASS }
