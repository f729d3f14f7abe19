namespace Halvor.Plugins.HotUpdate;

/// <summary>Asks whether there is an update. Capability "FetchUpdate".</summary>
public interface IFetchUpdate
{
    event EventHandler<UpdateArgs>? OnUpdateFetched;

    void FetchUpdate();
}
