/*
 * Opens customer service for a character, given with server and scene.
 */
namespace Halvor.Plugins;

/// <summary>Capability "CUSTOMER_SERVICE".</summary>
public interface ICustomerService
{
    void OpenCustomerService(string serverID, string characterName, string characterID, string sceneID);
}
