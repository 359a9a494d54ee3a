namespace Klavern;

public enum DilutionType { Dun, Flaxen, Cream, DoubleCream, Pearl, Champagne, SilverDapple }
