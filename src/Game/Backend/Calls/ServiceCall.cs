namespace Klavern;

/// <summary>One request to the server. A repeat keeps its id, so that nothing is done twice.</summary>
internal sealed record ServiceCall<T>(string Action, object Request, Action<T>? Success) where T : class
{
    private string Id { get; } = Guid.NewGuid().ToString("N");

    public void Send(Action<T>? success, Action<string?, string?> failure, int retries) =>
        WebService.Call("game", Action, Request, Id, success, failure, retries);
}
