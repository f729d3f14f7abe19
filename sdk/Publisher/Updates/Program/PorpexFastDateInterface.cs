namespace Nimbra.Porpex;

/// <summary>Paths for the fast update, which is there only with them.</summary>
public interface PorpexFastDateInterface
{
    string GetFastUpdateSourcePatchExtractPath();
    string GetFastUpdateSourceDiffExtractPath();
    string GetFastFixSourceFileJsonPath();
    string GetFastPreDownloadPath();
}
