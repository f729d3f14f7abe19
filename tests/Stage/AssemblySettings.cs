// The engine and the game are one per process: their tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
