namespace Nimbra.Porpex;

/// <summary>Paths and versions that the update core needs.</summary>
public interface PorpexDateInterface
{
    string GetUpdateTempPath();
    string GetUpdateSourceSavePath();
    string GetCurrentSourceVersion();
    string GetCurrentProgramVersion();
    string GetUpdateLudrinPath();
}
