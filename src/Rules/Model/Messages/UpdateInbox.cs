namespace Klavern.Model;

public sealed record UpdateInboxRequest : SeasonRequest;

public sealed record UpdateInboxResponse : StateResponse;
