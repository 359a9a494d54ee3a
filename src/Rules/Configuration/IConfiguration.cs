namespace Klavern.Configuration;

/// <summary>Marks the types that a configuration file is read into.</summary>
public interface IConfiguration;
