namespace Klavern.Scheduling;

public enum HorseTiers { NEWCOMER, MAIDEN, ROOKIE, AMATEUR, PROFESSIONAL, EXPERT }
