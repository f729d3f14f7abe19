namespace ZPhysx;

/// <summary>Its end is reported only to those who ask for it.</summary>
public interface IRemoveCallbackSwitcher
{
    void ReceiveRemoveCallback();
}
