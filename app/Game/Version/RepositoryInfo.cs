namespace Orvex.Version;

/// <summary>What a repository was built from. The names are those of the JSON text.</summary>
public sealed class RepositoryInfo
{
    public string? branch, commit, date, md5;
}
