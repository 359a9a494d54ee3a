namespace Klavern;

public enum JockeyAttributes { VISION, STRENGTH, AGGRESSION, EMPATHY, KNOWLEDGE }
