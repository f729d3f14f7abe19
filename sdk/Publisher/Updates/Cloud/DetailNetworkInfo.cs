using Orvex;

namespace Nimbra;

public sealed class DetailNetworkInfo : LudrinBufferBase
{
    public DetailNetworkState DetailState;
    public Carrier Carrier;
    public string? CarrierCode, SSID, BSSID, CurrentAPN;

    public override void WriteTo(LudrinBufferWriter writer)
    {
        writer.Write((int)DetailState);
        writer.Write((int)Carrier);
        foreach (var text in new[] { CarrierCode, SSID, BSSID, CurrentAPN })
            writer.Write(text);
    }

    public override void ReadFrom(LudrinBufferReader reader)
    {
        reader.Read(ref DetailState);
        reader.Read(ref Carrier);
        reader.Read(ref CarrierCode);
        reader.Read(ref SSID);
        reader.Read(ref BSSID);
        reader.Read(ref CurrentAPN);
    }
}
