namespace Quillmark;

/// <summary>Rolls two dice for scripts: shows them while they roll, and runs the callback when they lie still.</summary>
public sealed class rollSender : Component
{
    public TextureWidget thetexture;
    public RollDiceManager theM;
    Action? endCallBack;

    protected override void OnFirstFrame() => thetexture.SceneObject.Active = false;

    public void RollDice(int num1, int num2, Action? callBack)
    {
        // A refused roll must not take the running one's callback.
        if (!theM.IsBusy)
        {
            theM.autoContinue = true;
            endCallBack = callBack;
            (theM.rollStarted, theM.rollEnded) = (OnRollStart, OnRollEnd);
        }
        theM.RollTheDiceForPrepare([num1, num2]);
    }

    void OnRollStart()
    {
        Log.Info("roll start");
        thetexture.SceneObject.Active = true;
    }

    void OnRollEnd()
    {
        Log.Info("roll end");
        thetexture.SceneObject.Active = false;
        endCallBack?.Invoke();
    }
}
