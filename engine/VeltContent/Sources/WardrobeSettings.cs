namespace VeltContent.Sources;

/// <summary>The parts that characters are dressed with, by the names that tables use.</summary>
sealed class WardrobeSettings
{
    public Dictionary<string, WardrobePart> Parts = [];

    /// <summary>Things that are worn, with how they sit on bodies they were not made for.</summary>
    public Dictionary<string, WardrobeFit> Fits = [];

    /// <summary>The class of data assets that hold names of bones, in a list called Bones.</summary>
    public string BoneList = "";
}

sealed class WardrobePart
{
    /// <summary>Address of the model; its meshes are the levels of detail.</summary>
    public string Model = "";

    /// <summary>What their names begin with.</summary>
    public string Mesh = "lod";

    /// <summary>How many of them there are.</summary>
    public int Levels = 4;

    /// <summary>Addresses of the picture, of one for what its shader draws besides, and of one that says how much each texel takes of each dye.</summary>
    public string Colors = "", Details = "", Dyes = "";

    /// <summary>The width that the part has in the textures of a body or a face seen from near; 0 for one that keeps textures of its own.</summary>
    public int Size;

    /// <summary>Address of what its material starts with, which depends on the client.</summary>
    public string Material = "";

    /// <summary>Other parts that take the place of this one below hats of the first, second and third kind.</summary>
    public string[] Below = [];
}

/// <summary>Position in metres, rotation in degrees, and scale; what is left out stays as usual.</summary>
class WardrobePlace
{
    public float[]? Position, Rotation, Scale;
}

/// <summary>On women; men, and single clothes, hair and builds by their names, may differ.</summary>
sealed class WardrobeFit : WardrobePlace
{
    public WardrobePlace? Men;
    public Dictionary<string, WardrobePlace> On = [];
}
