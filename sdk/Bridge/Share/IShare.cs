/*
 * Shares links and pictures through a plugin. The target platform is the fifth argument here but
 * the third in ZShare.
 */
namespace Halvor.Plugins.Share;

/// <summary>Capability "Share".</summary>
public interface IShare
{
    void ShareLink(string title, string link, string thumb, string description, SharePlatform targetPlaform, string extra);
    void ShareImage(string title, string imagePath, string thumb, string description, SharePlatform targetPlaform, string extra);
    SharePlatform[]? SupportSharePlatforms { get; }
}
