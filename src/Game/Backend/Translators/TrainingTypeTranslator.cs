using Klavern.Model;

namespace Klavern;

/// <summary>Converts training types to and from their wire texts. Only what can be chosen has a text. Sand travels as gravel.</summary>
public static class TrainingTypeTranslator
{
    private static readonly Dictionary<string, TrainingType> Values = new()
    {
        [TrainingSurfaces.Dirt] = TrainingType.SURFACE_DIRT,
        [TrainingSurfaces.Grass] = TrainingType.SURFACE_GRASS,
        [TrainingSurfaces.Gravel] = TrainingType.SURFACE_SAND,
        [TrainingSurfaces.Hill] = TrainingType.SURFACE_HILL,
        [TrainingSurfaces.Gate] = TrainingType.SURFACE_GATE,
        [TrainingSurfaces.Water] = TrainingType.SURFACE_WATER,
        [TrainingCompetitions.Solo] = TrainingType.COMP_SOLO,
        [TrainingCompetitions.HeadToHead] = TrainingType.COMP_HEAD_2_HEAD,
        [TrainingExertions.Light] = TrainingType.EXERTION_LIGHT,
        [TrainingExertions.Normal] = TrainingType.EXERTION_NORMAL,
        [TrainingExertions.Heavy] = TrainingType.EXERTION_HEAVY,
    };

    private static readonly Dictionary<TrainingType, string> Texts = Values.ToDictionary(pair => pair.Value, pair => pair.Key);

    public static TrainingType FromApi(string? text) =>
        text != null && Values.TryGetValue(text, out var value) ? value : throw new ArgumentException("Unexpected training type");

    public static string ToApi(TrainingType value) =>
        Texts.TryGetValue(value, out string? text) ? text : throw new ArgumentException("Unexpected training type");
}
