namespace Orvex.ZGame;

static class FaceParts
{
    /// <summary>A mouth comes with its teeth.</summary>
    public static string Mouth(string mouth, string tooth) => mouth == "" ? "" : tooth == "" ? $"{mouth}_00" : $"{mouth}_{tooth}";
}
