using Orvex;
using QMRSMobile;

namespace Nimbra.Porpex;

/// <summary>What players read while the core works.</summary>
public interface IPorpexInfoStringInterface
{
    string GetUpdateInfoString(VERSIONSTAGE curVersionStage, UpdateType updatetype, ref bool isDownloading);
}
