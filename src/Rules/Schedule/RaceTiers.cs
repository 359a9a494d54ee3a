namespace Klavern.Scheduling;

public enum RaceTiers { INTRODUCTORY, ROOKIE, AMATEUR, PROFESSIONAL, EXPERT, GIII, GII, GI }
