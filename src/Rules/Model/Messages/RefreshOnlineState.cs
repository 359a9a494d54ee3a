namespace Klavern.Model;

public sealed record RefreshOnlineStateRequest : SeasonRequest;

public sealed record RefreshOnlineStateResponse : StateResponse;
