namespace Klavern;

public enum LocationType { STABLE, PASTURE, HERO }
