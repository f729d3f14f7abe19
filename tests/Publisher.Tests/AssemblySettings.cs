// The engine and the plugins are one per process: their tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
