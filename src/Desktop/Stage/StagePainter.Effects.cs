namespace Quillmark.Desktop;

// What is cast: areas on the ground, whose they are, and all that flies, burns and falls.

sealed partial class StagePainter
{
    static int RowOf(float pixel) => Math.Clamp((int)(pixel * Rows / Screen.Height), 0, Rows - 1);

    void PrepareAreas(Camera camera)
    {
        const float fading = 22f;
        foreach (var (_, renderer, row) in visible)
            if (renderer is ParticleSystem system && row <= 0 && !HasOwnDisc(system))
                for (var layer = 0; layer < system.LayerCount; layer++)
                    if (system.KindOf(layer) is { Ground: { } ground } kind && system.ParticlesOf(layer).Length > 0)
                        areas.Show(system, layer, AreaOf(camera, system), particles.GroundOf(ground), kind.Color * ColourOf(system),
                            ShareOf(system), now, hasWall && system.IsRaised, IsWide ? fading : 0f);
        areas.Prepare(now, onScreen);
    }

    /// <summary>In a crowd one disc under each fighter is enough, whatever happens to him.</summary>
    bool HasOwnDisc(ParticleSystem system) =>
        fighters >= Attention.Crowd && system is { IsPlayers: false, Area.Shape: AreaShape.None } && OwnerOf(system) != null;

    /// <summary>Whose the spells are that one sees.</summary>
    IEnumerable<(ParticleSystem System, Area Area, float Share)> Claimed(Camera camera)
    {
        foreach (var (_, renderer, row) in visible)
            if (renderer is ParticleSystem { Area: { Shape: not AreaShape.None, IsField: false }, ShowsGround: true } system && row <= 0
                && (system.Caster != null || system.IsHostile) && ShareOf(system) is >= 0.3f and var share)
                yield return (system, AreaOf(camera, system), share);
    }

    /// <summary>What changes slowly and lies below all else: the ground that spells cover, and all lights.</summary>
    void DrawOnLand(Camera camera)
    {
        areas.Draw(now, onScreen, areRaised: false);
        if (camera == Camera.Main)
            foreach (var (system, area, share) in Claimed(camera))
                // Half of the field in one light would be no light, and a long way is narrow.
                claims.DrawLight(ToPixels(camera, area.Heart), MathF.Min(MathF.Min(area.Edge * 0.6f, area.Size * 3.8f), 50f) * unit,
                    share * MathF.Min(1f, system.Age * 4f) * Math.Clamp(1.6f - area.Fullness * 0.6f, 0f, 1f), LightOf(system));
        DrawLights(areOnWall: false);
    }

    void DrawClaims(Camera camera)
    {
        foreach (var (system, area, share) in Claimed(camera))
        {
            if (system.IsHostile)
                claims.DrawWarning(ToPixels(camera, area.Heart), MathF.Min(area.Size * 1.6f, 5f) * unit, share * MathF.Min(1f, system.Age * 6f), now);
            // Heroes stand near enough to what they do.
            if ((system.IsHostile || system.IsPlayers) && system.Caster is { } caster && standing.TryGetValue(caster, out var from))
                throws.Aim(system, from, BodyIn(area, system.IsHostile) ?? ToPixels(camera, area.Heart));
        }
    }

    /// <summary>
    /// Danger is red. On the own side a rim is enough to tell whose it is: in one light fire, ice and healing would all look alike.
    /// </summary>
    Vector4 LightOf(ParticleSystem system)
    {
        if (!system.IsHostile)
            for (var layer = 0; layer < system.LayerCount; layer++)
                if (system.KindOf(layer).Ground is { } ground)
                    return new Vector4(particles.GroundOf(ground).Middle, 1f) * ColourOf(system);
        return AreaPainter.EdgeOf(system);
    }

    /// <summary>Magic strikes somebody, not the ground beside him: of those who stand in its area who leads, else who is nearest to its heart.</summary>
    Vector2? BodyIn(in Area area, bool isHostile)
    {
        var (least, body) = (float.MaxValue, default(Vector2?));
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Base: not "", Clip: not Clip.Death, IsBroken: false } one && one.Base == "base.friend" == isHostile
                && Space.Length((one.Transform.Position + one.Aside - area.Heart) with { Y = 0f }) is var far && far < area.Size + 1f
                && (one.Leads ? far - 100f : far) is var rank && rank < least)
                (least, body) = (rank, it.Place + new Vector2(0.3f * one.Side, -0.3f) * it.Height);
        return body;
    }

    /// <summary>What lies on the ground; what lies on a wall, around those who stand there, waits until the wall is drawn.</summary>
    void DrawFlat(Camera camera, bool areRaised)
    {
        foreach (var (_, renderer, row) in visible)
            if (renderer is ParticleSystem system && row <= 0 && (hasWall && system.IsRaised) == areRaised)
                DrawParticles(camera, system, isFlat: true);
    }

    static bool IsWall(Renderer renderer) => renderer is PictureRenderer { LiesOnGround: false, Painting: not "" };

    /// <summary>
    /// An effect that is being drawn: where it is, and where between two frames; its light; and the way of a shot from the gun that one sees, which may be a rival's.
    /// </summary>
    readonly record struct Cast(ParticleSystem System, Vector2 Now, Vector2 Between, Vector4 Tint, Vector2? Line, bool IsRivals, bool IsFlat, int Row);

    void DrawParticles(Camera camera, ParticleSystem system, bool isFlat, int row = WholeField)
    {
        if (IsLeftOut(system, isFlat))
            return;
        var aside = AsideOf(system) + BesideHero(system);
        Vector2 now = ToPixels(camera, system.Transform.Position) + aside, between = ToPixels(camera, system.PositionAt(blend)) + aside;
        Vector2? line = system.Gunner is { } gunner && standing.TryGetValue(gunner, out var from) && from.Figure.Text.Attack == "gun"
            && between - from.Muzzle is var flown && Vector2.Dot(flown, ToPixels(gunner.Transform.Forward)) > 0f ? flown : null;
        var isRivals = line != null && ToPixels(system.Gunner!.Transform.Forward).Y > 0f;
        var tint = ColourOf(system);
        if (line != null && !FliesByItself(system, between, isRivals, isFlat, ref tint.W))
            return;
        // In the light of a great moment nothing else shines.
        tint.W *= (1f - Moment.Shadow) * ShareOf(system);
        // What heroes lay on the ground is quiet: one looks at those who fight.
        if (isFlat && !system.IsPlayers && !system.IsHostile)
            tint.W *= 0.6f;
        var cast = new Cast(system, now, between, tint, line, isRivals, isFlat, row);
        for (var layer = 0; layer < system.LayerCount; layer++)
            if (system.KindOf(layer) is { Ground: null } kind && kind.Flat == isFlat && system.ParticlesOf(layer).Length > 0)
                DrawLayer(camera, cast, kind, layer);
    }

    /// <summary>Where more happens than one can read, only some of it is shown.</summary>
    bool IsLeftOut(ParticleSystem system, bool isFlat)
    {
        // In a crowd only great casts lay pictures on the ground: others are hardly seen among so many feet.
        var isHidden = HasOwnDisc(system) || fighters >= Attention.Crowd && system.Caster != null && Attention.RankOf(system) == Rank.Rest;
        if (!attention.HasBodies(system) || isFlat && isHidden)
            return true;
        // Of a commander's great blow one sees the line, not each shot.
        return !impact.IsByFoe && system.Gunner is { } striker && impact.Shown?.By == striker;
    }

    /// <summary>
    /// Whether a shot is drawn as its effect says. Only the player's, who shoots up the field, has a line instead: a rival's would be taken for his. His is a row of
    /// balls, until they are past the player.
    /// </summary>
    bool FliesByItself(ParticleSystem shot, Vector2 place, bool isRivals, bool isFlat, ref float share)
    {
        const float astray = 0.25f;
        if (isRivals)
        {
            share *= 1f - Pose.Smooth(0.74f, 0.80f, place.Y / Screen.Height);
            if (!isFlat)
                gunfire.Flare(shot, place);
            return true;
        }
        if (!Gunfire.LeadsToFoe(place, standing[shot.Gunner!].Muzzle, shot.Gunner!, standing))
        {
            share *= astray;
            return true;
        }
        // He is seen to fire something larger.
        if (!isFlat)
            gunfire.Follow(shot, place);
        return false;
    }

    /// <summary>All particles of one kind.</summary>
    void DrawLayer(Camera camera, in Cast cast, ParticleKind kind, int layer)
    {
        var system = cast.System;
        // Between two frames everything flies on.
        var behind = (blend - 1f) * Clock.Delta;
        var scale = kind.KnowsArea ? 1f : system.ShownScale;
        var place = kind.StaysBehind ? cast.Now : cast.Between;
        var (sprite, state) = (default(Sprite), -1);
        foreach (ref readonly var particle in system.ParticlesOf(layer))
        {
            if (particle.Age < 0f)
                continue;
            if (kind.Figure == null && (state < 0 || kind.Film.Length > 0 && state != kind.StateAt(particle)))
            {
                state = kind.Film.Length > 0 ? kind.StateAt(particle) : 0;
                sprite = SpriteOf(cast, kind, state);
            }
            var moved = particle.Position + particle.Velocity * behind;
            if (cast.Row != WholeField && cast.Row != RowOf(place.Y + ToPixels(moved with { Y = 0f } * scale).Y))
                continue;
            var (pop, fade) = GrownAt(system, kind, layer, particle);
            var at = place + ToPixels(moved * scale);
            if (kind.Figure != null)
            {
                DrawSpirit(camera, kind, particle, at, pop * scale, cast.Tint);
                continue;
            }
            var tint = cast.Tint;
            // What the player has called is never half there: instead of paling it shrinks, and before a great blow it is gone.
            if (!kind.Flat && !kind.Glows && system is { IsPlayers: true, Area.Shape: not AreaShape.None } && tint.W is > 0f and < 1f)
                (pop, tint.W) = (pop * Pose.Smooth(1f - Hushed, 1f, tint.W), 1f);
            var colour = (kind.IsMark && system.Caster != null ? AreaPainter.EdgeOf(system) with { W = kind.Color.W } : kind.Color) * tint;
            // What is sorted higher shines by itself.
            if (!kind.Glows && system.SortingOrder <= 1)
                colour *= motion.Tone;
            colour.W *= fade;
            if (kind.Fits)
                DrawInArea(camera, cast, kind, particle, sprite, pop, colour);
            else
                DrawSingle(cast, kind, particle, sprite, at, particle.Size * pop * scale, colour);
        }
    }

    Sprite SpriteOf(in Cast cast, ParticleKind kind, int state)
    {
        var isBall = cast.IsRivals && kind.IsAimed;
        var sprite = pictures.Get(isBall ? "shot.foe" : kind.Film.Length > 0 ? kind.Film[state] : (kind.IsOpen ? cast.System.Sign : null) ?? kind.Sprite, kind.Detail);
        return kind.Stands ? sprite with { Anchor = new Vector2(sprite.Width / 2f, sprite.Height) }
            : isBall ? sprite with { Anchor = new Vector2(sprite.Width - sprite.Height / 2f, sprite.Height / 2f) } : sprite.Centred;
    }

    /// <summary>Grows out of nothing within a moment, what stands a little too far and back; and fades at the end.</summary>
    static (float Pop, float Fade) GrownAt(ParticleSystem system, ParticleKind kind, int layer, in Engine.Particle particle)
    {
        var age = particle.Age / particle.Life;
        var pop = kind.Stands ? Spring(MathF.Min(1f, particle.Age / MathF.Min(0.2f, particle.Life * 0.35f)))
            : MathF.Min(1f, 0.45f + particle.Age / 0.06f * 0.55f);
        if (!kind.KnowsArea || kind.Flat)
            return (pop, MathF.Min(1f, (1f - age) * (kind.KnowsArea ? 5f : 2.2f)));
        // What stands in an area is solid to the end: it sinks away, or falls on the next layer.
        return (pop * (layer + 1 < system.LayerCount && system.KindOf(layer + 1).Follows ? 1f : MathF.Min(1f, (1f - age) * 6f)), 1f);
    }

    /// <summary>As large as the ground that the effect covers, or along an enemy's ray.</summary>
    void DrawInArea(Camera camera, in Cast cast, ParticleKind kind, in Engine.Particle particle, in Sprite sprite, float pop, Vector4 colour)
    {
        var system = cast.System;
        if (!cast.IsFlat && IsBeam(system) && standing.TryGetValue(system.Caster!, out var shooter))
        {
            DrawBeam(camera, system.GroundArea, shooter, sprite, particle.Size * pop, colour);
            return;
        }
        // The larger a sign, the fainter.
        if (kind.IsMark)
            colour.W *= Math.Clamp(6f / system.GroundArea.Size, 0.35f, 1f);
        DrawFitted(camera, AreaOf(camera, system), sprite, particle, pop, kind, colour, kind.Glows ? Paint.Glow : Paint.Normal);
    }

    /// <summary>What lies, stands or flies, of a size of its own.</summary>
    void DrawSingle(in Cast cast, ParticleKind kind, in Engine.Particle particle, in Sprite sprite, Vector2 at, float size, Vector4 colour)
    {
        var system = cast.System;
        size = cast.IsRivals && kind.IsAimed ? RivalsShot : size * attention.SizeOf(system);
        if (!cast.IsFlat && !system.IsPlayers && fighters >= Attention.Crowd && size > Fighter)
            size = Fighter + (size - Fighter) * 0.35f;
        var (isBody, rim) = (size > Body, MathF.Min(0.15f, size * 0.04f) * unit);
        size *= unit / sprite.Height;
        var (rotation, paint) = (particle.Rotation, kind.Glows ? Paint.Glow : Paint.Normal);
        if (kind.IsAimed)
        {
            // A shot points away from the gun that one sees.
            var ahead = cast.Line ?? ToPixels(particle.Velocity == Vector3.Zero ? system.Transform.Forward : particle.Velocity);
            rotation += MathF.Atan2(ahead.Y, ahead.X) * Space.RadToDeg;
        }
        if (cast.IsFlat)
        {
            SpriteBatch.DrawFlat(sprite, at, new Vector2(size, size * 0.77f), rotation, colour, paint);
            return;
        }
        // What strikes wears the colour of its side, as fighters do; what is everywhere strikes nobody in particular.
        if (system.Caster != null && !system.GroundArea.IsField && !kind.Glows && colour.W > 0.7f && isBody)
            foreach (var side in outlineSides)
                SpriteBatch.Draw(sprite, at + side * rim, new Vector2(size), rotation, AreaPainter.EdgeOf(system) with { W = colour.W }, Paint.Silhouette);
        SpriteBatch.Draw(sprite, at, new Vector2(size), rotation, colour, paint);
    }

    /// <summary>What is left of signs and spells as a great blow begins: soon nothing, for half a sign on a face is a smudge.</summary>
    static float Aloud => 1f - Pose.Smooth(0f, 0.4f, Moment.Hush);

    /// <summary>What a great blow takes of the light of all that the player has called.</summary>
    const float Hushed = 0.6f;

    /// <summary>
    /// How much of an effect is seen. While a boss comes in, one looks at him, and at what one has called oneself; and no
    /// ground that lies there for a while competes with a great one. What heroes have laid there is soon only a stain.
    /// </summary>
    float ShareOf(ParticleSystem system)
    {
        const float news = 0.6f, struck = 0.3f, fresh = 0.35f, stain = 0.5f;
        var share = attention.ShareOf(system) * ShareOnField(system) * (system.IsPlayers ? 1f : 1f - Moment.Spot);
        // What the player has read on the field doesn't compete with a great blow.
        // Before a wall nothing burns on where it has come down.
        if (hasWall && system is { Area.Shape: AreaShape.None, IsPlayers: true, Gunner: null, SortingOrder: <= 0, Age: > struck })
            return share * Aloud;
        if (system.Area.Shape == AreaShape.None)
            return system is { IsPlayers: true, Gunner: null, SortingOrder: <= 0, Age: > news } ? share * (1f - Hushed * Moment.Hush) : share;
        // Where two teams fight one sees where a spell strikes, and then who stands there.
        const float lies = 0.35f;
        if (isField)
            return share * (1f - (1f - lies) * Pose.Smooth(fresh, 2f * fresh, system.Age))
                * (system.IsHostile ? 0.7f : 1f) / MathF.Max(1f, 2f * system.GroundArea.Fullness);
        // Whoever walks has to see it; before a wall one only looks on.
        if (system.IsHostile)
            return hasWall ? share * Aloud : share;
        // Beside who leads the enemies a hero's spell is seen when it comes, and his shots not at all.
        if (limelight.HasLeader && !system.IsPlayers)
            return system.Area.Shape == AreaShape.Band ? 0f : share * Aloud * (1f - Pose.Smooth(fresh, 2f * fresh, system.Age));
        // What the player has laid there he sees until it ends.
        if (system.IsPlayers)
            return share * (1f - Hushed * Moment.Hush);
        return share * Aloud * (1f - (1f - stain) * Pose.Smooth(fresh, 2f * fresh, system.Age));
    }

    /// <summary>
    /// Whoever isn't seen has no signs, either. While a great blow is, heroes are seen without any, and the way of the shots is free of all that flies by itself.
    /// </summary>
    float ShareOnField(ParticleSystem system)
    {
        if (!hasWall || system.Area.Shape != AreaShape.None)
            return 1f;
        if (OwnerOf(system) is { } owner)
            return owner.Presence * (owner is { Leads: false, Base: "" or "base.friend" } && !system.IsPlayers ? Aloud : 1f);
        // What a hero has set up somewhere would be half a sign in the air.
        return system is { Gunner: null, IsHostile: false } && (system.Caster == null ? system.PreviousPosition != system.Transform.Position : !system.IsPlayers) ? Aloud : 1f;
    }

    /// <summary>
    /// What a hero wears while he fights who leads the enemies is seen beside him, towards the picture's edge: his face stays free. What the player has given
    /// him is seen on him.
    /// </summary>
    Vector2 BesideHero(ParticleSystem system)
    {
        const float beside = 0.6f;
        return hasWall && !system.IsPlayers && limelight.HasLeader && attention.IsSign(system) && OwnerOf(system) is { Leads: false, Base: "" or "base.friend" } hero
            && standing.TryGetValue(hero, out var it) && it.Figure.Text.Attack != "gun"
            ? new Vector2((it.Place.X < Screen.Width / 2f ? -beside : beside) * it.Height, 0f) : default;
    }

    static float Spring(float age) => 1f + 2.9f * MathF.Pow(age - 1f, 3f) + 1.9f * MathF.Pow(age - 1f, 2f);

    /// <summary>Somebody who only belongs to an effect. One of light has a line of light around him.</summary>
    void DrawSpirit(Camera camera, ParticleKind kind, in Engine.Particle particle, Vector2 place, float scale, Vector4 tint)
    {
        var height = particle.Size * scale * unit * 3f;
        var cache = height > figures.PixelsPerHeight * FigureCache.MostEnlarged ? largeFigures : figures;
        if (cache.Find(kind.Figure!) is not { } figure)
            return;
        if (cache != figures)
            cache.ReachSize(figure, height);
        var clip = kind.Clip == Clip.Idle && particle.Velocity with { Y = 0f } != Vector3.Zero ? Clip.Walk : kind.Clip;
        var phase = clip.Loops() ? particle.Age / clip.Seconds() % 1f : MathF.Min(0.99f, particle.Age / clip.Seconds());
        // Whoever stands looks up the field, a little aside.
        var yaw = particle.Velocity with { Y = 0f } is var way && way != Vector3.Zero
            ? MathF.Atan2(Space.Dot(way, camera.Transform.Right), way.X) * Space.RadToDeg : 30f;
        var sprite = cache.Get(figure, clip, phase, Math.Clamp(yaw, -figure.Text.Turn, figure.Text.Turn));
        var size = new Vector2(height / cache.SizeOf(figure));
        var colour = kind.Color * tint;
        if (kind.Glows)
            foreach (var side in outlineSides)
                SpriteBatch.Draw(sprite, place + side * (height * 0.035f), size, 0f, colour, Paint.Silhouette);
        SpriteBatch.Draw(sprite, place, size, 0f, kind.Glows ? Vector4.Lerp(colour, Vector4.One, 0.5f) : colour, Paint.Normal,
            kind.Glows ? 0.35f : 0f);
    }

    /// <summary>Stretched over the area, its top ahead; what turns, turns about the middle. Along a band only what grows has a size.</summary>
    void DrawFitted(Camera camera, in Area area, in Sprite sprite, in Engine.Particle particle, float pop, ParticleKind kind, Vector4 colour, Paint paint)
    {
        var (sin, cos) = MathF.SinCos(particle.Rotation * Space.DegToRad);
        var (size, grows) = (MathF.Min(area.Size * particle.Size, kind.Most), kind.Grow != 0f);
        var across = (area.Right * cos - area.Ahead * sin) * (size * pop);
        // What grows on the whole field keeps its shape.
        var isStretched = area.Shape == AreaShape.Band && !(grows && area.Size > area.Reach / 4f);
        var along = (area.Ahead * cos + area.Right * sin)
            * (pop * (isStretched ? area.Reach / 2f * (grows ? particle.Size : 1f) : size));
        var middle = area.Middle + new Vector3(0f, particle.Position.Y, 0f);
        SpriteBatch.Quad(sprite, ToPixels(camera, middle - across + along), ToPixels(camera, middle - across - along),
            ToPixels(camera, middle + across - along), ToPixels(camera, middle + across + along), colour, paint);
    }

    /// <summary>An enemy's, which one has to see whoever stands in its way.</summary>
    static bool IsBeam(ParticleSystem system) => system is { IsHostile: true, Caster: not null, Area.Shape: AreaShape.Band, IsRay: true };

    /// <summary>Out of the middle of whoever shoots, as large as one sees him, to the end of his lane.</summary>
    void DrawBeam(Camera camera, in Area lane, in Standing shooter, in Sprite sprite, float share, Vector4 colour)
    {
        var (from, to) = (shooter.Middle, ToPixels(camera, lane.Place + lane.Ahead * lane.Reach));
        var way = to - from;
        var side = new Vector2(-way.Y, way.X) * (lane.Size * unit * share / MathF.Max(1f, way.Length()));
        SpriteBatch.Quad(sprite, to - side, from - side, from + side, to + side, colour, Paint.Normal);
    }

    void DrawTrail(Camera camera, Trail trail)
    {
        var points = trail.Points;
        var colour = ColourOf(trail);
        var sprite = pictures.Get("p.dot", 1f) with { Anchor = default };
        for (var i = 0; i < points.Length - 1; i++)
        {
            Vector2 a = ToPixels(camera, points[i]), b = ToPixels(camera, points[i + 1]);
            var way = b - a;
            if (way.LengthSquared() < 0.5f)
                continue;
            var side = Vector2.Normalize(new Vector2(-way.Y, way.X)) * trail.Width * unit / 2f;
            float from = 1f - (float)i / points.Length, to = 1f - (float)(i + 1) / points.Length;
            var middle = sprite with { X = sprite.X + sprite.Width / 2f - 1f, Width = 2f };
            SpriteBatch.Quad(middle, a - side * from, a + side * from, b + side * to, b - side * to,
                colour with { W = colour.W * from * 0.6f }, Paint.Glow);
        }
    }
}
