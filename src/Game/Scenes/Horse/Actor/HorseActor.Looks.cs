using Klavern.Engine;

namespace Klavern;

/// <summary>Coat, mane and tail from the genes; face, silks and saddle cloth of the rider.</summary>
public sealed partial class HorseActor
{
    private Node? _body;
    private Node? _tail;
    private Node? _cap;
    private Node? _saddle;
    private Node? J_face;
    private Node? J_shirt;

    /// <summary>The race scene says whether its race is shown mirrored: letters on silks must then be mirrored too.</summary>
    public static Func<bool> IsRaceInReverse { get; set; } = () => false;

    /// <summary>Whether a horse has that coat on, be it out of sight.</summary>
    internal static bool IsWorn(Texture coat) => Living.Exists(actor => RendererOf(actor._body)?.Material?.MainTexture == coat);

    /// <param name="phenotype">The coat to show, or null for the horse's own.</param>
    public void DeriveTextures(HorsePhenotype? phenotype = null)
    {
        var genetics = MyHorse.FindModule<GeneticsModule>();
        phenotype ??= genetics?.Phenotype;
        if (phenotype is null)
        {
            Logger.Error("No genes provided to derive textures from!");
            return;
        }
        SetTexture(_body, TextureManager.Instance.FetchTexture(MyHorse));
        HideUntil(TextureManager.Instance.PaintingOf(MyHorse));
        if (RendererOf(_body) is { Materials: [var coat, var mane, ..] } renderer)
        {
            if (genetics is not null) coat.Mark(HorseMarkings.Of(genetics.Genes));
            mane.MainTexture = TextureManager.LoadHorseTexture("Mane", "Base");
            mane.Color = phenotype.ManeColor.ToEngineColor(1);
        }
        SetTexture(_tail, TextureManager.LoadHorseTexture("Tail", "Base"), phenotype.TailColor.ToEngineColor(1));
    }

    /// <summary>Makes the coat wet: darker, with a shine.</summary>
    public void Soak()
    {
        if (RendererOf(_body)?.Material is not { } coat) return;
        coat.SetNumber("wetness", 1);
        coat.SetNumber("gloss", 1.2f);
    }

    /// <summary>The saddle cloth for a post position, and the silks; without colours, the player's own.</summary>
    public void ApplyTeamColors(int postPosition, TeamColors? colors)
    {
        SetTexture(_saddle, TextureManager.LoadHorseTexture("Saddle_Cape", "Saddle_" + postPosition));
        AssignedColors = colors ??= User.Game.Colors;
        if (MyHorse.CurrentJockey is { } jockey) ApplyJockeyTextures(jockey, colors);
    }

    public void ApplyJockeyTextures(Jockey? jockey, TeamColors? colors)
    {
        if (colors is null)
        {
            Logger.Error("No team colors provided to apply to jockey!");
            return;
        }
        AssignedColors = colors;
        if (string.IsNullOrEmpty(jockey?.Skin)) Logger.Error("Invalid Jockey information passed to texture module!");
        else SetTexture(J_face, TextureManager.LoadHorseTexture("Jockey_Face", jockey.Skin));

        if (!colors.EditablePattern)
        {
            SetTexture(J_shirt, TextureManager.LoadHorseTexture("Shirt", colors.Pattern));
            SetTexture(_cap, TextureManager.LoadHorseTexture("Caps", colors.Pattern.Replace("Shirt", "Cap", StringComparison.Ordinal)));
            return;
        }
        bool isTurned = IsRaceInReverse() && colors.Pattern.Contains(SilkPatterns.Crested, StringComparison.Ordinal);
        SwapPalette(J_shirt, "Shirt", isTurned ? colors.Pattern + "_Reversed" : colors.Pattern, colors.GetColorArray());
        SwapPalette(_cap, "Caps", "Cap_Base", colors.GetColorArray());
    }

    /// <summary>Hides horse and rider until their textures are painted in the background, so that no frame waits for them.</summary>
    public void ShowWhenPainted() => HideUntil(Renderer.PaintAhead(Node));

    /// <summary>Hides the model until its painting is done: better no horse for a moment than one in a wrong coat.</summary>
    private void HideUntil(Task painting)
    {
        if (painting.IsCompleted || !GameWindow.IsOpen || HorseModel is null) return;
        var hidden = HorseModel.GetComponentsInChildren<Renderer>(includeInactive: true).Where(renderer => renderer.Enabled).ToList();
        foreach (var renderer in hidden) renderer.Enabled = false;
        painting.ContinueWith(_ => MainThread.Post(() =>
        {
            foreach (var renderer in hidden.Where(renderer => renderer.IsAlive)) renderer.Enabled = true;
        }), TaskContinuationOptions.ExecuteSynchronously);
    }

    private static Renderer? RendererOf(Node? part) => part?.GetComponent<Renderer>();

    /// <summary>Sets the texture of a part of the model. One that the model lacks is skipped in silence: foals have no rider.</summary>
    private static void SetTexture(Node? part, Texture? texture, Color? color = null)
    {
        if (part is null) return;
        if (RendererOf(part)?.Material is not { } material)
        {
            Logger.Warning("Trying to set texture on null renderer");
            return;
        }
        material.MainTexture = texture;
        material.Color = color ?? material.Color;
    }

    /// <summary>Shows a silk pattern, which has three shares, in the colours of a palette.</summary>
    private static void SwapPalette(Node? part, string root, string pattern, Color[] palette)
    {
        SetTexture(part, TextureManager.LoadHorseTexture(root, pattern));
        if (RendererOf(part)?.Material is not { } material) return;
        if (material.Shader != HorseShaders.Silk) material.Shader = HorseShaders.Silk;
        material.GetTexture("_SwapTex")?.Dispose();
        material.SetTexture("_SwapTex", new Texture(1, 3, [.. palette.Select(color => (Color32)color)]) { Filter = TextureFilter.Bilinear });
        bool isShirt = root == "Shirt";
        material.SetTexture("_Lightmap", TextureManager.LoadHorseTexture(root, isShirt ? "Shirt_Lightmap" : "Cap_Lightmap"));
        if (isShirt) material.SetTexture("_Bumpmap", TextureManager.LoadHorseTexture("Shirt", "Shirt_Bumpmap"));
        material.SetNumber("_Shininess", isShirt ? 0.4f : 0);
        material.SetNumber("_Glossiness", isShirt ? 0.1f : 0);
    }

    /// <summary>Frees the palettes of the silks. They belong to this actor alone, unlike all other textures on it.</summary>
    private void FreePalettes()
    {
        RendererOf(J_shirt)?.Material?.GetTexture("_SwapTex")?.Dispose();
        RendererOf(_cap)?.Material?.GetTexture("_SwapTex")?.Dispose();
    }

    private void SortPart(Node node)
    {
        switch (node.Name)
        {
            case HorseParts.Body: _body = node; break;
            case HorseParts.Tail: _tail = node; break;
            case HorseParts.Cap: _cap = node; break;
            case HorseParts.Saddle: _saddle = node; break;
            case HorseParts.Face: J_face = node; break;
            case HorseParts.Shirt: J_shirt = node; break;
        }
    }
}
