/*
 * Turns SVG text into a picture: librsvg parses the document and draws it through cairo onto an
 * image surface, whose pixels are then converted one by one. PaintSvg holds each C object in an
 * Owned pointer, so a throw part of the way releases what exists by then. Failures to parse and to
 * draw both leave through ThrowSvgError.
 */
#include "pipeline/atlases/svg_painter.h"

#include <cstring>
#include <memory>

#include <librsvg/rsvg.h>

#include "engine/core/errors.h"

namespace pipeline {
namespace {

template <class T, auto Release>
using Owned = std::unique_ptr<T, decltype([](T* resource) { Release(resource); })>;

// Takes over the error, which is freed after its first line has been copied into the exception. A
// null error is fine and gives the general message.
[[noreturn]] void ThrowSvgError(GError* error) {
    const Owned<GError, g_error_free> owned(error);
    const std::string_view message = error ? error->message : "it cannot be drawn";
    throw FormatError("bad SVG: " + std::string(message.substr(0, message.find('\n'))));
}

/// Cairo's pixels are premultiplied ARGB words.
PackedColor FromCairo(std::uint32_t word) {
    const std::uint32_t alpha = word >> 24U;
    // Divides the alpha out again, rounding to the nearest: a stored 64 at alpha 128 gives (64 *
    // 255 + 64) / 128 = 128. Alpha 0 would divide by zero.
    const auto channel = [&](std::uint32_t shift) {
        return static_cast<std::uint8_t>(alpha == 0 ? 0 : (((word >> shift) & 0xFFU) * 255 + alpha / 2) / alpha);
    };
    return {channel(16), channel(8), channel(0), static_cast<std::uint8_t>(alpha)};
}

Picture ToPicture(cairo_surface_t* surface) {
    cairo_surface_flush(surface);
    Picture picture(cairo_image_surface_get_width(surface), cairo_image_surface_get_height(surface));
    const unsigned char* row = cairo_image_surface_get_data(surface);
    // Cairo stores the top row first, while y counts up from the bottom.
    for (int y = picture.Height() - 1; y >= 0; --y, row += cairo_image_surface_get_stride(surface)) {
        for (int x = 0; x < picture.Width(); ++x) {
            std::uint32_t word = 0;
            std::memcpy(&word, row + x * sizeof word, sizeof word);
            picture.Set(x, y, FromCairo(word));
        }
    }
    return picture;
}

}  // namespace

Picture PaintSvg(std::string_view document, int width, int height) {
    GError* error = nullptr;
    const Owned<RsvgHandle, g_object_unref> svg(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(document.data()), document.size(), &error));
    if (!svg) ThrowSvgError(error);

    const Owned<cairo_surface_t, cairo_surface_destroy> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height));
    const Owned<cairo_t, cairo_destroy> pen(cairo_create(surface.get()));
    const RsvgRectangle viewport{0, 0, static_cast<double>(width), static_cast<double>(height)};
    if (!rsvg_handle_render_document(svg.get(), pen.get(), &viewport, &error)) ThrowSvgError(error);
    return ToPicture(surface.get());
}

}  // namespace pipeline
