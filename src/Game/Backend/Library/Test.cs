namespace Klavern.Library.Test;

/// <summary>The client of an echo service, to try credentials and signature without touching a player.</summary>
public static class Service
{
    private static readonly SideService Client = new("test", "Service.Test");

    public static class Actions
    {
        public const string TestAction = "test-action";
    }

    public static void TestAction(TestRequest request, Action<TestResponse>? success, Action? error) =>
        Client.Call(Actions.TestAction, request, success, error);
}

public sealed record TestRequest(string? Info);

public sealed record TestResponse(string? Info);
