namespace Klavern;

/// <summary>Each has a rule file of its own.</summary>
public enum QuestCategory { Daily, Weekly, Monthly, Achievements, Dynamic, Season, Series }
