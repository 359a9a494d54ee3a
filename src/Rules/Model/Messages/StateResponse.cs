using System.Text.Json.Serialization;
using Klavern.Model.Online;

namespace Klavern.Model;

/// <summary>A reply that brings changed state of the player and of the season.</summary>
public interface IStateResponse
{
    Snapshot? Snapshot { get; set; }
    List<SeasonStateUpdateCommand>? UpdateCommands { get; set; }
}

/// <inheritdoc cref="IStateResponse"/>
public abstract record StateResponse : IStateResponse
{
    [JsonPropertyName("snapshot")] public Snapshot? Snapshot { get; set; }
    [JsonPropertyName("updateCommands")] public List<SeasonStateUpdateCommand>? UpdateCommands { get; set; }
}
