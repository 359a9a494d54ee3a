using Klavern.Engine;

// Prints what a frame costs for a view of 500 nodes, at rest and in motion.
const int Nodes = 500, Frames = 600;

GameWindow.KeepsPace = false;
GameWindow.Open(new WindowOptions { Title = "Benchmark", Size = ((int)Canvas.Size.X, (int)Canvas.Size.Y) });
var view = BenchmarkView.Build(Nodes);
Console.WriteLine($"{Nodes} nodes, {Frames} frames each; middle and slowest of a hundred");
Console.WriteLine($"{"",-28}{"own code",18}{"whole frame",20}{"allocated",18}");
Measurement.Of("at rest", Frames, () => { }).Print();
Measurement.Of("one number runs", Frames, view.RunNumber).Print();
Measurement.Of("everything moves", Frames, view.Move).Print();
Measurement.Of("everything is drawn anew", Frames, Canvas.Invalidate).Print();
GameWindow.Close();
