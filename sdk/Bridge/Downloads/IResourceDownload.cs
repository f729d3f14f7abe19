namespace Halvor.Plugins.DownloadResources;

/// <summary>Fetches files of the game when they are first needed. Capability "ResourceDownload".</summary>
public interface IResourceDownload
{
    static uint MaxDownloadSpeed { get; set; }
    static uint MaxConcurrentTask { get; set; }

    ResourceDownloadTask? Download(List<string> files, bool forceSynce, string name);
}
