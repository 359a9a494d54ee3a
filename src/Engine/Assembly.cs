using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Klavern.Engine.Tests")]
