using System.Text.Json.Serialization;

namespace SimpleTimeline;

/// <summary>A part of a show. As text, "is" tells which kind.</summary>
[JsonPolymorphic(TypeDiscriminatorPropertyName = "is")]
[JsonDerivedType(typeof(BaseClipAsset), "Base")]
[JsonDerivedType(typeof(ControlClipAsset), "Control")]
[JsonDerivedType(typeof(SonvexEventClipAsset), "SonvexEvent")]
public partial interface IBaseClipAsset;
