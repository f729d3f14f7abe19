namespace Halvor.Rendering;

/// <summary>Settings that tell whether they have any effect.</summary>
public interface IVolumeComponent
{
    bool IsActive();
}
