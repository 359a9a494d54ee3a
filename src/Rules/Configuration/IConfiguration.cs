namespace Klavern.Configuration;

/// <summary>Marks what a configuration file is read into.</summary>
public interface IConfiguration;
