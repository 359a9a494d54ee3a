using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Serialization;

namespace Klavern.Model;

/// <summary>How far the player has come with one quest. What a document leaves out keeps the value of a quest just begun.</summary>
public sealed record QuestProgress
{
    [JsonConstructor]
    public QuestProgress(string questId) : this(questId, BkDateTime.Now) { }

    public QuestProgress(string questId, BkDateTime now) => ResetProgress(questId, now);

    [JsonPropertyName("questStatus")] public QuestStatus Status { get; set; }
    [JsonPropertyName("completedCriteriaBlocks")] public OrderedDictionary<string, int> CompletedCriteriaBlocks { get; set; }
    [JsonPropertyName("totalStepsComplete")] public int TotalStepsComplete { get; set; }
    [JsonPropertyName("totalStepsRequired")] public int TotalStepsRequired { get; set; }
    [JsonPropertyName("questId")] public string QuestId { get; set; }
    [JsonPropertyName("dateTimeAdded")] public DateTime DateTimeAdded { get; set; }

    /// <summary>A copy of a quest that newer configuration no longer holds.</summary>
    [JsonPropertyName("quest")] public Quest? Quest { get; set; }

    public void ResetProgress(string questId) => ResetProgress(questId, BkDateTime.Now);

    [MemberNotNull(nameof(QuestId), nameof(CompletedCriteriaBlocks))]
    public void ResetProgress(string questId, BkDateTime now)
    {
        QuestId = questId;
        DateTimeAdded = now;
        Status = QuestStatus.InProgress;
        CompletedCriteriaBlocks = [];
        TotalStepsComplete = 0;
        TotalStepsRequired = 1;
    }

    public void MarkComplete() => Status = QuestStatus.Complete;

    public void MarkClaimed() => Status = QuestStatus.Claimed;
}
