namespace Klavern.Scheduling;

public enum Countries { USA, UAE, AUSTRALIA, IRELAND, ENGLAND }
