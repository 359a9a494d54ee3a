namespace Klavern;

/// <summary>The three choices of a training in one list. The members named FIRST and LAST bound each choice and are never chosen.</summary>
public enum TrainingType
{
    SURFACE_FIRST = 0,
    SURFACE_DIRT = 1,
    SURFACE_GRASS = 2,
    SURFACE_SAND = 3,
    SURFACE_HILL = 4,
    SURFACE_GATE = 5,
    SURFACE_WATER = 6,
    SURFACE_LAST = 7,
    COMP_FIRST = 8,
    COMP_SOLO = 9,
    COMP_HEAD_2_HEAD = 10,
    COMP_LAST = 11,
    EXERTION_FIRST = 12,
    EXERTION_LIGHT = 13,
    EXERTION_NORMAL = 14,
    EXERTION_HEAVY = 15,
    EXERTION_LAST = 16,
}
