namespace Nimbra.Globbin;

public readonly record struct GlobbinVersionInfo(string versionStr, string customStr, string description);
