namespace Halvor.Plugins.HotUpdate;

/// <summary>Brings the installed resources and code up to date. Capability "HotUpdate".</summary>
public interface IHotUpdate
{
    event EventHandler<UpdatedEventArgs>? OnUpdated;

    void Update();

    /// <summary>Repairs what is installed.</summary>
    void Restore();

    /// <summary>Lets a user take part in a staged roll-out.</summary>
    void EnableGray(string userID);
}
