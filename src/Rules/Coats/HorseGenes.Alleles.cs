namespace Klavern;

public static partial class HorseGenes
{
    public enum EumelaninAlleles { Nothing, BlackPigment }

    public enum AgoutiAlleles { Nothing, BlackToSoftAreas, BlackToPoints, BlackToExtremePoints }

    public enum GreyAlleles { Nothing, Grey }

    public enum CreamDiluteAlleles { Nothing, Pearl, CreamDilute }

    public enum DunAlleles { Nothing, Dun }

    public enum ChampagneAlleles { Nothing, Champagne }

    public enum FlaxenAlleles { Flaxen, Nothing }

    public enum SilverDappleAlleles { Nothing, SilverDapple }

    public enum RabicanoAlleles { Nothing, Rabicano }

    public enum SootyAlleles { Nothing, Sooty }

    public enum KitAlleles { Nothing, Roan, Sabino, White, Tobiano }

    public enum SplashedWhiteAlleles { Nothing, SplashedWhite }

    public enum OveroAlleles { Nothing, Overo }

    public enum VarnishRoanAlleles { Nothing, VarnishRoan }

    public enum Pattern1Alleles { Nothing, Pattern1 }

    public enum Pattern2Alleles { Nothing, Pattern2 }
}
