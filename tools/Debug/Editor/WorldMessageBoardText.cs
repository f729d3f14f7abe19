using VeltEngine;
using VeltEngine.Sdft;

namespace MessageBoardEditor;

/// <summary>A message that stands in the world and faces the same way as the camera.</summary>
public sealed class WorldMessageBoardText : VeltBehaviour
{
    public SdfText? messageText, ownerText;
    public int numID;

    Camera? thisCamera;

    public void SetData(string message, int id, string ownerMessage)
    {
        if (!messageText)
            return;
        messageText!.text = message;
        numID = id;
        if (ownerText)
            ownerText!.text = ownerMessage;
    }

    protected override void Update()
    {
        if (!thisCamera)
            thisCamera = Camera.Main;
        if (thisCamera)
            Transform.Rotation = Quaternion.LookRotation(thisCamera!.Transform.Forward, thisCamera.Transform.Up);
    }
}
