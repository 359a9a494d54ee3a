namespace Klavern.Scheduling;

public enum WeatherConditions { CLEAR, OVERCAST, RAINY }
