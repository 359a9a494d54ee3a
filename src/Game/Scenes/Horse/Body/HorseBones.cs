namespace Klavern;

/// <summary>Places of the bones in <see cref="HorseSkeleton"/>. Limbs are runs of consecutive bones, from the body outwards.</summary>
public static class HorseBones
{
    public const int Root = 0;
    public const int Thorax = 1;
    public const int Pelvis = 2;
    public const int NeckLow = 3;
    public const int NeckHigh = 4;
    public const int Head = 5;
    public const int EarRight = 6;
    public const int EarLeft = 7;
    public const int TailDock = 8;
    public const int TailMiddle = 9;
    public const int TailEnd = 10;

    /// <summary>Shoulder blade, humerus, radius, cannon, pastern, hoof.</summary>
    public const int ForeRight = 11;

    public const int ForeLeft = 17;
    public const int ForeCount = 6;

    /// <summary>Femur, tibia, cannon, pastern, hoof.</summary>
    public const int HindRight = 23;

    public const int HindLeft = 28;
    public const int HindCount = 5;

    /// <summary>Bones below this one belong to the horse, the others to its rider.</summary>
    public const int HorseCount = 33;

    public const int RiderPelvis = 33;
    public const int RiderSpine = 34;
    public const int RiderChest = 35;
    public const int RiderHead = 36;

    /// <summary>Upper arm, then forearm.</summary>
    public const int RiderArmRight = 37;

    public const int RiderArmLeft = 39;
    public const int RiderHandRight = 41;
    public const int RiderHandLeft = 42;

    /// <summary>Thigh, then shin.</summary>
    public const int RiderThighRight = 43;

    public const int RiderThighLeft = 45;
    public const int RiderFootRight = 47;
    public const int RiderFootLeft = 48;

    /// <summary>Where a hand holds its rein. It turns with the horse's head, so that the rein stays straight.</summary>
    public const int ReinRight = 49;

    public const int ReinLeft = 50;

    public const int Count = 51;
}
