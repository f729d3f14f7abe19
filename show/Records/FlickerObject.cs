using VeltEngine;

namespace Orvex.ZGame;

/// <summary>How the picture flickers, for records that name it.</summary>
public partial class FlickerObject : DataAsset;
