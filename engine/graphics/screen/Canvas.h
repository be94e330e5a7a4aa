#pragma once

class Texture;

// Where a scene is drawn before it goes into its texture: with several samples at the edges of bodies when
// the quality level says so.
class Canvas {
public:
    // Drawing goes here from now on. There is one at a time; its content is undefined at first.
    Canvas(int width, int height);

    void DrawInto() const;
    // Brings the finished picture into a texture of this size. With a transparent background the colours
    // are freed of it, so that the texture holds straight alpha.
    void Finish(const Texture& texture, bool isTransparent) const;

    int Width() const { return width; }
    int Height() const { return height; }

    static void Stop();

private:
    int width, height;
    unsigned framebuffer = 0;
};
