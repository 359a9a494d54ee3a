Console.WriteLine("The local server is not here yet.");
