namespace Klavern;

/// <summary>The categories of quests. Each has a rule file of its own.</summary>
public enum QuestCategory { Daily, Weekly, Monthly, Achievements, Dynamic, Season, Series }
