namespace Klavern.Scheduling;

public enum TimeOfDay { DAY, SUNSET, NIGHT }
