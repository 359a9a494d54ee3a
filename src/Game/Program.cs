Console.WriteLine("The game is not here yet.");
