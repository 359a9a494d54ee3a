namespace Klavern;

/// <summary>What a bet is on. A box takes its picks in any order.</summary>
public enum WagerTypes
{
    WIN = 0,
    PLACE = 1,
    SHOW = 2,
    WIN_PLACE = 3,
    EXACTA = 4,
    EXACTA_BOX = 5,
    TRIFECTA = 6,
    TRIFECTA_BOX = 7,
    SUPERFECTA = 8,
    SUPERFECTA_BOX = 9,
}
