namespace Klavern.Model;

public sealed record UpdateQuestsRequest : SeasonRequest;

public sealed record UpdateQuestsResponse : StateResponse;
