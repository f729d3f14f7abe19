// The engine and the game's managers are one per process: their tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
