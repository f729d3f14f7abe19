namespace Orvex.ZUi;

partial class ZUiRoot
{
    int DeviceNotch => 0;

    async VeltTask CheckDevice() => await VeltTask.Completed;
}
