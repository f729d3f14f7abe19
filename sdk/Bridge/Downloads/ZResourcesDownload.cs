/*
 * Starts downloads through the "ResourceDownload" plugin. It is kept once found; until then each
 * call looks for it again.
 */
using Halvor.Plugins;
using Halvor.Plugins.DownloadResources;

namespace Orvex.SDK;

public static class ZResourcesDownload
{
    public const string CAPABILITY = "ResourceDownload";

    static IResourceDownload? plugin;

    /// <summary>Null when nothing can fetch files.</summary>
    public static ResourceDownloadTask? Download(List<string> files, string name) =>
        (plugin ??= (IResourceDownload?)Plugins.GetPlugin(CAPABILITY))?.Download(files, false, name);
}
