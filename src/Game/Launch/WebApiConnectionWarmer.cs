namespace Klavern;

/// <summary>Warms connections up before they are needed. Any answer counts, also a failure.</summary>
public sealed class WebApiConnectionWarmer(string url, int numConnections)
{
    private int _answers;

    public void Warm(Action onComplete)
    {
        for (int i = 0; i < numConnections; i++) WebApi.Get(url, (_, _) => Count(), (_, _) => Count(), retries: 0);

        void Count()
        {
            if (++_answers == numConnections) onComplete();
        }
    }
}
