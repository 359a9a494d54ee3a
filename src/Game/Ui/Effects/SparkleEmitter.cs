/*
 * Makes its sparks once, on creation, and passes colour, start and stop on to the whole list.
 * Before that the list is empty, so such calls have no effect, and a later SparkleCount changes
 * nothing.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>The sparks around a card that was turned over.</summary>
public sealed class SparkleEmitter : Component
{
    public Template SparkleTemplate = null!;
    public int SparkleCount = 25;

    private readonly List<Sparkle> _sparkles = [];

    public void SetColor(Color color) => _sparkles.ForEach(sparkle => sparkle.SetColor(color));
    public void OnCardAnimStart() => _sparkles.ForEach(sparkle => sparkle.StopSparkles());
    public void OnCardAnimReveal() => _sparkles.ForEach(sparkle => sparkle.StartSparkle());

    protected override void OnCreate()
    {
        for (int i = 0; i < SparkleCount; i++) _sparkles.Add(SparkleTemplate.Instantiate<Sparkle>(Node));
    }
}
