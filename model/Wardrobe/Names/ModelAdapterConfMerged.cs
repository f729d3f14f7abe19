namespace Orvex.ZGame;

/// <summary>How one thing sits on women, on men, and on single bodies, clothes or hair, by the hash of their names.</summary>
sealed record ModelAdapterConfMerged(AdapterPlace AnsF, AdapterPlace AnsM, Dictionary<uint, AdapterPlace> Specials);

/// <summary>Places among the vectors of all adapters; -1 for none.</summary>
readonly record struct AdapterPlace(int Position, int Rotation, int Scale);
