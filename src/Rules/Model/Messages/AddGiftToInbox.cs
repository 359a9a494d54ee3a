namespace Klavern.Model;

public sealed record AddGiftToInboxRequest;

public sealed record AddGiftToInboxResponse;
