using System.Numerics;
using System.Runtime.InteropServices;
using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

public enum TreeKind { Oak, Chestnut, Lime, Poplar, Fir, Maple, Willow, Shrub }

/// <summary>One tree, on a square card as wide as it is high.</summary>
public readonly record struct Tree(TreeKind Kind, Vector3 Foot, float Height)
{
    /// <summary>Darkens or colours the tree; alpha is how much lamplight reaches it at night.</summary>
    public Color Tint { get; init; } = Color.White;
}

/// <summary>Trees as painted billboards that turn to the camera: a wood costs little more than the pixels it covers.</summary>
public static class Trees
{
    /// <summary>Half the width of the widest tree, for the <see cref="MeshRenderer.Margin"/> of the renderers.</summary>
    public const float FarthestSide = 32;

    private const string Shader = "Nature/Trees";

    private static readonly Lazy<Task<LazyBitmap>> Painting = new(() => Task.Run(LoadOrPaint));

    /// <summary>The picture with all kinds of trees, which is painted in the background at the first start.</summary>
    public static Task<LazyBitmap> Ready => Painting.Value;

    /// <summary>The material of all trees. It waits for <see cref="Ready"/>. The renderer should throw no shadow: it would be that of a line.</summary>
    public static Material Material => field ??= MakeMaterial();

    public static Mesh Build(IEnumerable<Tree> trees)
    {
        var corners = trees.SelectMany(CornersOf).ToList();
        var indices = Enumerable.Range(0, corners.Count / 4).SelectMany(card => ((int[])[0, 1, 2, 0, 2, 3]).Select(corner => (ushort)(card * 4 + corner)));
        return new Mesh("trees", CollectionsMarshal.AsSpan(corners), [.. indices]);
    }

    /// <summary>Round the card from its lower left.</summary>
    public static MeshVertex[] CornersOf(Tree tree)
    {
        float half = tree.Height / 2 * TreePicture.WidthOf(tree.Kind);
        return [Corner(-1, 0), Corner(1, 0), Corner(1, 1), Corner(-1, 1)];

        MeshVertex Corner(float side, float up) =>
            new(tree.Foot + Vector3.UnitY * up * tree.Height, Vector3.UnitY, TreePicture.Uv(tree.Kind, side, up), tree.Tint)
            { Side = side * half / FarthestSide };
    }

    private static Material MakeMaterial()
    {
        Shaders.Add(Shader, Shaders.ReadText(typeof(Trees).Assembly, "trees.glsl"));
        var picture = Ready.GetAwaiter().GetResult();
        return new Material(Shader)
        { MainTexture = new Texture(picture.Width, picture.Height, picture.Read) { Filter = TextureFilter.Mipmapped }, IsTwoSided = true };
    }

    private static LazyBitmap LoadOrPaint() => MadeFiles.ReadOrMake(
        Path.Combine(Caches.FolderOf("trees"), "trees.bin"), LazyBitmap.Find, () => TreePicture.Paint(), static (picture, writer) => picture.Write(writer));
}
