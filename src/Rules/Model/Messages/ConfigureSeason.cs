namespace Klavern.Model;

public sealed record ConfigureSeasonRequest;

public sealed record ConfigureSeasonResponse;
