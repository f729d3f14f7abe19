using COM.Corvane.SDK;
using Orvex.Core;
using Orvex.Launch;
using Orvex.SDK;

namespace Orvex.ZUi;

partial class ZUiRoot
{
    /// <summary>What a phone that shows the streamed picture may cover, in canvas units.</summary>
    const int CloudNotch = 90;

    // Identifiers of the device, as the publisher's scripts know them.
    public string VONDI36 = "", XID = "", DeviceId = "", OAID = "", CAID = "", oldCAID = "";

    static int DeviceNotch => ZDevices.IsCloudGame && GameContext.IsPlayInMobile ? CloudNotch : ZDevices.GetNotchHeight() ?? 0;

    /// <summary>The entry service has its say by now; the start checked what the build allows.</summary>
    static async VeltTask CheckDevice()
    {
        if (ZDevices.IsCloudGame || GameContext.IsEmulator)
            return;
        if (GameContext.DeviceData == null)
            await GameContext.LoadGameDevicesData();
        if (GameContext.AurixWebURL == "" && PublisherServer.Address != "")
            GameContext.AurixWebURL = PublisherServer.Find("Payments");
        await GameUpdater.CheckHardware();
    }

    void WarmupDeviceInfo()
    {
        VONDI36 = Ask("VONDI36");
        XID = Ask("XID");
        DeviceId = Ask("DeviceID");
        OAID = Ask("OAID");
        CAID = Ask("CAID");
        oldCAID = Ask("OLDCAID");

        static string Ask(string key) => ZReport.GetReportInfo(key) ?? "";
    }
}
