// The engine is one per process: its tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
