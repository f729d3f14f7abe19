namespace Orvex.ZGame;

/// <summary>Into what kind of picture a model is drawn.</summary>
public enum EModelRTType : byte { None = 0, NormalRT = 1, NormalFaceRT = 2, HeadRT = 3 }
