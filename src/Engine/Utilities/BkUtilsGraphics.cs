namespace Klavern.Engine;

/// <summary>Helpers for what is drawn, under the name of the other helpers.</summary>
public static class BkUtilsGraphics
{
    extension(BkUtils)
    {
        public static void SetAlpha(Graphic graphic, float alpha) => graphic.Color = graphic.Color with { A = alpha };
    }
}
