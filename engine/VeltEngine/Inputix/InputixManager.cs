using VeltEngine;

namespace Inputix;

/// <summary>Switches the devices on for as long as it lives.</summary>
public sealed class InputixManager : VeltBehaviour
{
    /// <summary>What <see cref="PlayerMouse"/> is moved by.</summary>
    public ActionElement[] Actions = [];

    protected override void Awake() => InputixDevices.Start(Actions);

    protected override void OnDestroy() => InputixDevices.Stop();
}
