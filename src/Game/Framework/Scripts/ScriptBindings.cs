namespace Quillmark;

/// <summary>
/// Binds every class that scripts can reach. Files, processes, raw sockets and the bundle store are not among them. An object of a class
/// that isn't bound shows scripts nothing.
/// </summary>
public static class ScriptBindings
{
    static readonly Type[] engine =
    [
        typeof(EngineObject), typeof(SceneObject), typeof(Component), typeof(Transform), typeof(Camera), typeof(Screen),
        typeof(Clock), typeof(Moment),
        typeof(Display), typeof(Space), typeof(Ray), typeof(RayHit), typeof(Contact), typeof(Collider), typeof(RigidBody),
        typeof(Input), typeof(Key),
        typeof(Renderer), typeof(PictureRenderer), typeof(FigureRenderer), typeof(Animator), typeof(ParticleSystem), typeof(Trail),
        typeof(Texture), typeof(AudioClip), typeof(AudioSource), typeof(Tween), typeof(Sequence), typeof(Ease), typeof(Preferences),
        typeof(UIRoot), typeof(UIRect), typeof(Widget), typeof(Panel), typeof(Picture), typeof(TextureWidget),
        typeof(Label), typeof(TextAlignment),
        typeof(TextMesh), typeof(Atlas), typeof(Button), typeof(Slider), typeof(Toggle), typeof(TextInput), typeof(PopupList),
        typeof(Grid), typeof(Table), typeof(Leaves), typeof(ScrollView), typeof(SpringPanel), typeof(CenterOnChild),
        typeof(EventList),
        typeof(TouchListener), typeof(TouchArea), typeof(Touch), typeof(UITouch), typeof(ScrollBar), typeof(DragItem),
        typeof(UISortBehavior), typeof(UISortOrder), typeof(UISortOrderOffset), typeof(UIEffectWidget), typeof(WidgetTween),
        typeof(AlphaTween), typeof(ScaleTween), typeof(PositionTween), typeof(ColorTween),
    ];

    static readonly Type[] hidden =
    [
        typeof(AssetBundleMgr), typeof(IOManager), typeof(WWWLoader), typeof(FileUtility), typeof(DirectoryUtility), typeof(ZipFile),
        typeof(AESTool), typeof(UnpackPass), typeof(StorePath), typeof(FileList), typeof(EncodingType), typeof(ScriptBindings),
        typeof(LuaLoader), typeof(MySocketClient), typeof(Client), typeof(FrameCutter), typeof(MainSenceManager_Hollowmere3D),
    ];

    public static void Register(ScriptHost host)
    {
        foreach (var type in engine)
            host.Classes.Bind(type);
        host.Classes.Bind(typeof(Vector2));
        host.Classes.Bind(typeof(Vector3));
        host.Classes.Bind(typeof(Vector4));
        host.Classes.Bind(typeof(Quaternion));
        // Scripts can reach all public classes of the game, except the hidden ones.
        foreach (var type in typeof(ScriptBindings).Assembly.GetExportedTypes())
            if (!type.IsGenericTypeDefinition && !type.IsNested && !hidden.Contains(type) && !typeof(Delegate).IsAssignableFrom(type))
                host.Classes.Bind(type);
        host.Classes.Bind(typeof(BillManager.BillData));
        host.Classes.Bind(typeof(FileUpdateMgr.UpdateFileInfo));
        BattleScriptClasses.Bind(host);
    }
}
