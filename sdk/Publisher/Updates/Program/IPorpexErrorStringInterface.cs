using QMRSMobile;

namespace Nimbra.Porpex;

/// <summary>What players read when the core gives up.</summary>
public interface IPorpexErrorStringInterface
{
    string GetUpdateErrorString(error_type errortype);
}
