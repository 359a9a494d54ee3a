using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Klavern.Game.Tests")]
[assembly: InternalsVisibleTo("Klavern.SoundSheet")]
