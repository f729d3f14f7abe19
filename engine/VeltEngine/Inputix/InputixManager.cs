using VeltEngine;

namespace Inputix;

/// <summary>Switches the devices on for as long as it lives.</summary>
public sealed class InputixManager : VeltBehaviour
{
    /// <summary>What <see cref="PlayerMouse"/> is moved by.</summary>
    public ActionElement[] Actions = [];

    public Mapping Mapping = new();

    protected override void Awake() => InputixDevices.Start(Actions, Mapping, GetComponent<UserDataStore>());

    protected override void Start() => GetComponent<UserDataStore>()?.OnInitialize();

    protected override void OnDestroy() => InputixDevices.Stop();
}
