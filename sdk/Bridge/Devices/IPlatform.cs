namespace Halvor.Plugins;

/// <summary>What a device can do beside running the program. Capability "Platform".</summary>
public interface IPlatform
{
    /// <summary>Adds an encoded picture to the player's album, in the program's folder or one below it.</summary>
    bool SaveImageToAlbum(byte[] imageData, string? folderName);

    bool SaveImageToAlbum(string imagePath, string? folderName);

    float GetUsedMemory();
    int GetNotchHeight();
    void StartVibration(long duration);
    void StopVibration();

    /// <summary>In bytes, where the program keeps its files.</summary>
    long GetAvailableStorageSpace();
}
