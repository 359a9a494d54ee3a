/*
 * Writes the art of the card packs into the content folder: one picture for each offer group and
 * two SVG backings for each tier. Save prepares the scene and then hands each group to PaintPack,
 * which draws a ground in the tier's colours and lays a cut-out of the galloping horse over it.
 * WriteBackings needs no studio and only builds path text. The changes to scene, atmosphere and
 * frame time are not undone, so whatever uses them afterwards finds them as they were left here.
 */
using System.Numerics;
using Klavern.Configuration;
using Klavern.Engine;
using Klavern.Genes;
using Klavern.Offers;
using SkiaSharp;

namespace Klavern.HorseViewer;

/// <summary>
/// Paints the card packs: for each group its best stud at a gallop on the colour of its tier, and for each tier the
/// back of a card and the frame of its face. Lengths are canvas units.
/// </summary>
internal sealed class PackArt(Studio studio, string content)
{
    /// <summary>
    /// Drawing code works in 592 by 440 units; Scale turns them into 1184 by 880 pixels.
    /// </summary>
    private const float Width = 592, Height = 440, Scale = 2;

    /// <summary>Cards of quests and gifts have no tier and wear the game's own green.</summary>
    private static readonly Dictionary<GachaOfferTiers, (string Dark, string Middle, string Light)> Colours = new()
    {
        [GachaOfferTiers.None] = ("#143D2C", "#2B7A5B", "#A9D8B8"),
        [GachaOfferTiers.Bronze] = ("#4E2914", "#B0703F", "#EDBE94"),
        [GachaOfferTiers.Silver] = ("#323E43", "#8C9A9F", "#E6ECED"),
        [GachaOfferTiers.Gold] = ("#63400B", "#DDA02C", "#FBE09A"),
        [GachaOfferTiers.Diamond] = ("#12385A", "#4B9CCB", "#CBEDFA"),
    };

    public void Save()
    {
        World.Find("Racecourse")?.SetActive(false);
        Atmosphere.Current.SunDirection = Vector3.Normalize(new(0.6f, 0.6f, 0.6f));
        Atmosphere.Current.FogDensity = 0;
        // DistinctBy keeps the first offer of a group, so that offer's tier and rolls decide the
        // picture. The GroupID also becomes the file name and must not be null.
        foreach (var pack in KlavernJson.Read<OfferModule>(Config("offermodule.json"))!.GachaOffers.DistinctBy(pack => pack.GroupID)) PaintPack(pack);
        // The keys of Colours decide which tiers get backings; a pack whose tier is missing there
        // fails in PaintPack.
        foreach (var tier in Colours.Keys) WriteBackings(tier);
    }

    private string Config(string name) => File.ReadAllText(Path.Combine(content, "config", name));

    private Genome BestStudOf(GachaOffer pack)
    {
        // Has to come before GetRolls, which is given only the pack and no configuration.
        GachaFetcher.OnConfigurationUpdate(KlavernJson.Read<GachaConfiguration>(Config("gacha.json"))!);
        var studs = BreedingConfiguration.LoadFromData(Config("breeding.csv")).BreedersByID;
        // Flattens rolls into buckets and buckets into rights. Each award must be a
        // BreedingContractAward whose HorseId is in breeding.csv, or the cast or the lookup
        // throws. Letters are compared by their numeric grade value.
        var best = GachaFetcher.GetRolls(pack).SelectMany(GachaFetcher.GetBuckets).SelectMany(bucket => bucket.Contents)
            .Select(right => studs[((BreedingContractAward)right.Award!).HorseId]).MaxBy(stud => Stats.Grade.FromLetter(stud.LetterGrade).Value)!;
        return KlavernJson.Read<Genome>(best.Genome)!;
    }

    private void PaintPack(GachaOffer pack)
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)(Width * Scale), (int)(Height * Scale), SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(Scale);
        PaintGround(surface.Canvas, SKColor.Parse(Colours[pack.Tier].Dark), SKColor.Parse(Colours[pack.Tier].Middle));
        using var horse = TakeGallop(BestStudOf(pack));
        surface.Canvas.DrawImage(horse, SKRect.Create(0, 0, Width, Height), new SKSamplingOptions(SKCubicResampler.Mitchell));
        StoreArt.Save(surface, Path.Combine(content, "pictures", "packs", pack.GroupID!));
    }

    /// <summary>
    /// Renders at the same pixel size as the pack's surface, so the horse lands on it without being
    /// enlarged. The caller disposes of the image.
    /// </summary>
    private SKImage TakeGallop(Genome genome)
    {
        using var target = new RenderTexture((int)(Width * Scale), (int)(Height * Scale), isPremultiplied: true, smoothing: 3);
        // CutOut runs frames while it waits for the coat; with no time passing in them, the pose
        // stays at the moment set by Advance.
        GameWindow.FixedFrameSeconds = 0;
        studio.Show(new Subject { Genome = genome, Gait = Gait.Gallop });
        studio.Advance(1.41);
        (studio.Turn, studio.Distance, studio.Rise, studio.Target) = (66, 6.2f, 2, new(0, 1.14f, 0.2f));
        return Photo.CutOut(studio, target);
    }

    /// <summary>Darkest at the top left, where the title stands.</summary>
    private static void PaintGround(SKCanvas canvas, SKColor dark, SKColor light)
    {
        // Clamp keeps the plain dark colour before the first point and the plain lighter one, the
        // tier's Middle, beyond the second.
        using var cloth = new SKPaint { Shader = SKShader.CreateLinearGradient(new(120, 20), new(400, 380), [dark, light], SKShaderTileMode.Clamp) };
        canvas.DrawRect(0, 0, Width, Height, cloth);
        StoreArt.PaintStripes(canvas, Height, (350, 110), (492, 50), (570, 22));
        // Drawn with the ground so that the horse, added later, covers it. Before blurring it
        // spans 110 to 490 across and 400 to 424 down.
        using var shadow = new SKPaint { Color = dark.WithAlpha(0x90), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 10) };
        canvas.DrawOval(300, 412, 190, 12, shadow);
    }

    private void WriteBackings(GachaOfferTiers tier)
    {
        var (dark, middle, light) = Colours[tier];
        // Both outlines have inset plus radius 28, so their corners share the same centres and the
        // line runs evenly inside the edge.
        string frame = $"""
            <path d="{Rounded(0, 28)}" fill="{middle}"/>
            <path d="{Rounded(3, 25)}" fill="none" stroke="{light}" stroke-width="2"/>
            """;
        // The box gets the bare frame; the card starts from the same frame and stacks its paths on
        // it, later ones covering earlier ones.
        Write("BoxBacking", frame);
        Write("CardBacking", $"""
            {frame}
            <path d="{Rounded(16, 16)}" fill="{dark}"/>
            <path d="M300 16h110L170 724H60zM440 16h50L250 724h-50zM504 51v65L298 724h-22z" fill="{middle}" fill-opacity="0.3"/>
            <path d="{Rounded(36, 8)}" fill="none" stroke="{middle}" stroke-width="2"/>
            <path d="M260 150l190 220-190 220L70 370z" fill="{dark}" stroke="{middle}" stroke-width="3"/>
            <path d="M260 242a128 128 0 0 1 0 256a128 128 0 0 1 0-256" fill="#14211D" stroke="{light}" stroke-width="7"/>
            <path d="M260 72q4 24 26 28-22 4-26 28-4-24-26-28 22-4 26-28zM260 612q4 24 26 28-22 4-26 28-4-24-26-28 22-4 26-28z" fill="{light}"/>
            """);

        // The tier's name ends the file name, as in BoxBackingGold.svg. The view box must match
        // the 520 and 740 in Rounded.
        void Write(string name, string paths) => File.WriteAllLines(
            Path.Combine(Directory.CreateDirectory(Path.Combine(content, "shapes", "CardBackings")).FullName, $"{name}{tier}.svg"),
            ["<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 520 740\">", paths, "</svg>"]);

        // Traces a rounded rectangle clockwise from the top left. Rounded(16, 16) starts at 32,16,
        // goes 456 across, and its corner ends at 504, which is 16 short of the right edge. Inset
        // plus radius may not exceed 260, or the minus signs written before the lengths would
        // double up.
        static string Rounded(int inset, int radius)
        {
            var (across, down, corner) = (520 - 2 * (inset + radius), 740 - 2 * (inset + radius), $"a{radius} {radius} 0 0 1");
            return $"M{inset + radius} {inset}h{across}{corner} {radius} {radius}v{down}{corner} -{radius} {radius}"
                + $"h-{across}{corner} -{radius} -{radius}v-{down}{corner} {radius} -{radius}z";
        }
    }
}
