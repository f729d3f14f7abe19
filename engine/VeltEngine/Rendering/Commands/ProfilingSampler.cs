namespace VeltEngine;

public sealed class ProfilingSampler(string name) { public string Name => name; }
