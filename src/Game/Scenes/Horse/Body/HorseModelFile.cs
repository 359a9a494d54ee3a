using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The model's disk cache: one file that is always read, and a map per painted piece that is read when first needed.</summary>
internal static class HorseModelFile
{
    private const string MainFile = "model.bin";

    private static readonly Lock Repair = new();

    public static HorseModel? TryRead(string folder) =>
        MadeFiles.TryRead(Path.Combine(folder, MainFile), reader => Read(reader, folder));

    /// <summary>The main file comes last, so a folder that has it is complete.</summary>
    public static void Write(string folder, HorseModel model)
    {
        if (model.Maps.All(map => MadeFiles.TryWrite(MapFile(folder, map.Key), map.Value().Write)))
            MadeFiles.TryWrite(Path.Combine(folder, MainFile), writer => Write(writer, model));
    }

    private static string MapFile(string folder, string piece) => Path.Combine(folder, piece + ".map");

    private static void Write(BinaryWriter writer, HorseModel model)
    {
        writer.Write(model.Levels.Count);
        foreach (var level in model.Levels)
        {
            writer.Write(level.Count);
            foreach (var piece in level) piece.Write(writer);
        }
        model.Shadow.Write(writer);
        model.RiderShadow.Write(writer);
        Write(writer, model.Reliefs);
        Write(writer, model.Paintings);
        writer.Write(model.Maps.Count);
        foreach (string name in model.Maps.Keys) writer.Write(name);
    }

    private static void Write(BinaryWriter writer, IReadOnlyDictionary<string, LazyBitmap> pictures)
    {
        writer.Write(pictures.Count);
        foreach (var (name, picture) in pictures)
        {
            writer.Write(name);
            picture.Write(writer);
        }
    }

    private static HorseModel Read(BinaryReader reader, string folder)
    {
        var levels = new SkinnedMeshData[reader.ReadInt32()][];
        for (int i = 0; i < levels.Length; i++)
        {
            levels[i] = new SkinnedMeshData[reader.ReadInt32()];
            for (int k = 0; k < levels[i].Length; k++) levels[i][k] = SkinnedMeshData.Read(reader);
        }
        return new HorseModel
        {
            Levels = levels,
            Shadow = SkinnedMeshData.Read(reader),
            RiderShadow = SkinnedMeshData.Read(reader),
            Reliefs = ReadPictures(reader),
            Paintings = ReadPictures(reader),
            Maps = Enumerable.Range(0, reader.ReadInt32()).Select(_ => reader.ReadString()).ToDictionary(name => name, name => MapIn(folder, name)),
        };
    }

    private static Dictionary<string, LazyBitmap> ReadPictures(BinaryReader reader)
    {
        var pictures = new Dictionary<string, LazyBitmap>();
        for (int left = reader.ReadInt32(); left > 0; left--) pictures.Add(reader.ReadString(), LazyBitmap.Find(reader));
        return pictures;
    }

    /// <summary>
    /// Reads a piece's map when it is asked for. It is kept until the next full collection, since patterns are painted one after another from the same map.
    /// </summary>
    private static Func<SurfaceMap> MapIn(string folder, string piece)
    {
        var last = new WeakReference<SurfaceMap>(null!);
        return () =>
        {
            lock (last)
            {
                if (last.TryGetTarget(out var map)) return map;
                last.SetTarget(map = MadeFiles.TryRead(MapFile(folder, piece), SurfaceMap.Read) ?? MakeAnew(folder, piece));
                return map;
            }
        };
    }

    /// <summary>Maps come out of the modelling, so for a damaged one the whole model is made again, and with it all other maps.</summary>
    private static SurfaceMap MakeAnew(string folder, string piece)
    {
        lock (Repair)
        {
            if (MadeFiles.TryRead(MapFile(folder, piece), SurfaceMap.Read) is { } repaired) return repaired;
            var made = HorseModel.Make();
            Write(folder, made);
            return made.Maps[piece]();
        }
    }
}
