using Orvex.ZGame;

namespace Magic;

/// <summary>The models of a preview, for clips that need more than their objects.</summary>
public sealed class MagicMessage
{
    static MagicMessage? instance_;

    public static MagicMessage Instance => instance_ ??= new();

    public ZModel? AttackerZModel { get; set; }
    public ZModel? OtherModelZModel { get; set; }
    public ZModel? VehicleModelZModel { get; set; }
}
