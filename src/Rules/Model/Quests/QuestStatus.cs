/*
 * Names the stages of a quest; InProgress is 0, and QuestProgress.MarkComplete and MarkClaimed set
 * the other two.
 */
namespace Klavern.Model;

public enum QuestStatus { InProgress, Complete, Claimed }
