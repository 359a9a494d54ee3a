/*
 * Builds the scenery round the horse from generated meshes and textures, with no image files.
 * Build makes meadow, sand, rails and park in turn; the Paint methods compute the pixels, and Show
 * and Repeat hang the meshes under the static Place node. The pictures with painted backgrounds
 * look that node up by its name, "Racecourse", to switch it off, so the name must match there. The
 * random generators have fixed seeds, which keeps the scenery the same from run to run.
 */
using System.Numerics;
using Klavern.Engine;
using Klavern.Engine.Modelling;
using SkiaSharp;

namespace Klavern.HorseViewer;

/// <summary>A sand track between white rails, with meadow and park around it.</summary>
internal static class Racecourse
{
    /// <summary>
    /// The track runs along z from -End to End. Inside and Outside are the x of the sand's edges
    /// and of the rails, so a horse at the origin has 9 units on one side and 14 on the other.
    /// </summary>
    private const float Inside = -9, Outside = 14, End = 150;
    private const int ParkWidth = 2048;

    private static readonly Node Place = new("Racecourse");

    public static void Build()
    {
        var meadow = new MeshBuilder()
            .Quad(new(-150, 0, 150), new(150, 0, 150), new(150, 0, -150), new(-150, 0, -150), default, new Vector2(60)).Build("meadow");
        Show(meadow, new Material(Shaders.Matt) { MainTexture = PaintGrass() });
        // Lies 0.004 above the meadow, as two surfaces at one height would flicker. The 5 by 60
        // repeats make a tile of 4.6 by 5 units, so the grain is hardly stretched.
        var sand = new MeshBuilder().Quad(new(Inside, 0.004f, End), new(Outside, 0.004f, End), new(Outside, 0.004f, -End),
            new(Inside, 0.004f, -End), default, new Vector2(5, 2 * End / 5)).Build("sand");
        Show(sand, new Material(Shaders.Matt) { MainTexture = PaintSand() });
        // One post and a board 3 units long. The length matches the step of 3 in the next
        // statement, which makes the boards meet end to end.
        var rail = new MeshBuilder { Paint = new Color(0.94f, 0.94f, 0.94f) }.Box(new(-0.03f, 0, -0.03f), new(0.03f, 1.12f, 0.03f))
            .Box(new(-0.04f, 1.12f, -1.5f), new(0.04f, 1.2f, 1.5f)).Build("rail");
        // Range takes a start and a count: steps -30 to 99 put the pieces at z from -90 to 297,
        // 130 to a side.
        Repeat(rail, from side in (float[])[Inside, Outside] from step in Enumerable.Range(-30, 130) select Matrix4x4.CreateTranslation(side, 0, step * 3));
        // Five repeats over 600 units give 120 to a picture; 120 / 17 is about 2048 / 290, so the
        // trees keep their shape. The texture repeats upwards too, and stopping at 0.01 and 0.99
        // keeps filtering from mixing the top row with the bottom one.
        var park = new MeshBuilder().Quad(new(-60, -0.5f, 300), new(-60, -0.5f, -300), new(-60, 16.5f, -300),
            new(-60, 16.5f, 300), new Vector2(0, 0.01f), new Vector2(5, 0.99f)).Build("park");
        Show(park, new Material(Shaders.Unlit) { MainTexture = PaintPark(), IsTransparent = true });
    }

    private static Texture PaintGrass()
    {
        const int size = 512;
        var random = new Random(3);
        var pixels = new Color32[size * size];
        for (int i = 0; i < pixels.Length; i++)
        {
            float light = 0.78f + 0.22f * random.NextSingle();
            pixels[i] = new Color(0.30f * light, 0.35f * light, 0.19f * light);
        }
        return new Texture(size, size, pixels) { Filter = TextureFilter.Trilinear, Repeats = true };
    }

    /// <summary>Raked along the track and trodden by many hooves.</summary>
    private static Texture PaintSand()
    {
        const int size = 1024;
        var pixels = new Color32[size * size];
        // Rows can run in parallel without a lock because each writes its own stretch of pixels.
        Parallel.For(0, size, y =>
        {
            for (int x = 0; x < size; x++)
            {
                var place = new Vector3(Math.Abs(x - size / 2), Math.Abs(y - size / 2), 0); // mirrored, so that it repeats without a seam
                // The rake noise changes twenty times slower in y, the direction along the track,
                // which draws it out into furrows.
                float rake = Noise.Clouds(place * new Vector3(0.16f, 0.008f, 0), 3), clods = Noise.Clouds(place * 0.09f, 4), grain = Noise.Hash(x, y, 1);
                float light = 0.66f + 0.20f * rake + 0.34f * (clods - 0.5f) + 0.12f * grain;
                pixels[y * size + x] = new Color(0.56f * light, 0.46f * light, 0.375f * light);
            }
        });
        return new Texture(size, size, pixels) { Filter = TextureFilter.Trilinear, Repeats = true };
    }

    /// <summary>Old trees before a misty wood; the picture repeats.</summary>
    private static Texture PaintPark()
    {
        using var picture = new SKBitmap(new SKImageInfo(ParkWidth, 290, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using var canvas = new SKCanvas(picture);
        var random = new Random(12);
        // Forty steps of 51 make 2040, close to ParkWidth, so the spacing hardly changes over the
        // seam. This row comes first, for the nearer trees to cover it.
        for (int i = 0; i < 40; i++) PaintTree(canvas, random, i * 51, 262, 34 + 22 * random.NextSingle(), new(0xA6, 0xAB, 0x8A), new(0xCF, 0xC9, 0xA0));
        for (int i = 0; i < 12; i++)
        {
            bool isTurning = random.Next(4) == 0;
            PaintTree(canvas, random, i * 170 + 90 * random.NextSingle(), 274, 44 + 30 * random.NextSingle(),
                isTurning ? new(0x7B, 0x68, 0x3E) : new(0x4D, 0x5C, 0x39), isTurning ? new(0xCB, 0xA4, 0x5E) : new(0xA3, 0xAA, 0x68));
        }
        return new Texture(picture.Width, picture.Height, [.. picture.Pixels.Select(pixel => new Color32(pixel.Red, pixel.Green, pixel.Blue, pixel.Alpha))])
        {
            Filter = TextureFilter.Trilinear, Repeats = true,
        };
    }

    /// <summary>A trunk and several boughs of dabbed leaves, brighter towards the sun.</summary>
    private static void PaintTree(SKCanvas canvas, Random random, float x, float foot, float crown, SKColor shade, SKColor light)
    {
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 1.2f), Color = shade };
        // The trunk must come before the leaves, which change the colour of the shared paint.
        canvas.DrawRect(x - crown * 0.06f, foot - crown, crown * 0.12f, crown, paint);
        for (int bough = 0; bough < 14; bough++)
        {
            // Boughs wind inwards by 2.4 radians a step, from 0.75 of the crown down to 0.2, so
            // the inner ones cover the outer.
            float turn = bough * 2.4f, away = crown * 0.75f * MathF.Sqrt(1 - bough / 14f), size = crown * (0.34f + 0.18f * random.NextSingle());
            var middle = new Vector2(x + MathF.Cos(turn) * away * 1.15f, foot - crown * 1.5f + MathF.Sin(turn) * away * 0.8f);
            for (int i = 0; i < 160; i++)
            {
                // The square root spreads the leaves evenly over the bough; without it they would
                // crowd in the middle.
                float angle = MathF.Tau * random.NextSingle(), reach = size * MathF.Sqrt(random.NextSingle());
                Vector2 leaf = new(MathF.Cos(angle) * reach, MathF.Sin(angle) * reach * 0.8f);
                // Y grows downwards, so leaves to the upper right are lighter. One at the top of a
                // bough (Y = -0.8 size) gets 0.40 + 0.44, before the bough's height and the random
                // loss count.
                float lit = Math.Clamp(0.40f + (0.30f * leaf.X - 0.55f * leaf.Y) / size
                    + 0.25f * (foot - crown * 1.5f - middle.Y) / crown - 0.35f * random.NextSingle(), 0, 1);
                paint.Color = new SKColor(Between(shade.Red, light.Red), Between(shade.Green, light.Green), Between(shade.Blue, light.Blue));
                // Leaves that cross one end of the picture are drawn at the other end too, which
                // hides the seam.
                foreach (int around in (int[])[-ParkWidth, 0, ParkWidth])
                    canvas.DrawCircle(middle.X + leaf.X + around, middle.Y + leaf.Y, crown * 0.045f, paint);

                byte Between(byte dark, byte bright) => (byte)(dark + (bright - dark) * lit);
            }
        }
    }

    private static void Show(Mesh mesh, Material material)
    {
        material.IsTwoSided = true;
        new Node(mesh.Name, Place).AddComponent(new MeshRenderer { Mesh = mesh, Materials = [material], Shadows = ShadowCasting.Off });
    }

    private static void Repeat(Mesh mesh, IEnumerable<Matrix4x4> places)
    {
        var crowd = new Node(mesh.Name, Place).AddComponent<CrowdRenderer>();
        crowd.Material = new Material(Shaders.Matt);
        crowd.Shadows = ShadowCasting.Off;
        crowd.Fill(mesh, [.. places]);
    }
}
