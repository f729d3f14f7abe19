namespace Orvex.Version;

/// <summary>The repositories that a package was built from. The names are those of the JSON text.</summary>
public sealed class PackageInfoJson
{
    public RepositoryInfo? orvex_client, orvex_art, orvex_config, orvex_idl, quilmet_tools, orvex_server;

    internal (ERepositoryName Name, RepositoryInfo? Info)[] All =>
    [
        (ERepositoryName.Client, orvex_client), (ERepositoryName.Art, orvex_art), (ERepositoryName.Config, orvex_config),
        (ERepositoryName.Idl, orvex_idl), (ERepositoryName.Tools, quilmet_tools), (ERepositoryName.Server, orvex_server),
    ];
}
