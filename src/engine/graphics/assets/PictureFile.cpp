/*
 * Turns PNG and JPEG bytes into pictures and back. Decoding picks the library by the first bytes
 * of the file and returns bad input as a `Failure`, while encoding throws. Both decoders check the
 * size in the header before they allocate a picture. libpng's simplified API returns a status and
 * a message, so plain functions suffice. JPEG errors arrive as long jumps into `JpegReader::Read`
 * or `JpegWriter::Write`, so the codec, the picture and the output buffer are members, which are
 * still destroyed after a jump.
 */
#include "engine/graphics/assets/PictureFile.h"

#include <png.h>

#include <csetjmp>
#include <cstdio>

// Needs <cstdio>, but does not include it.
#include <jpeglib.h>

#include "base/Format.h"
#include "base/Owned.h"

namespace {

// The hex escape ends before "P", which is not a hex digit. libpng checks the rest of the
// signature.
constexpr std::string_view kPngSignature = "\x89PNG";
constexpr std::string_view kJpegSignature = "\xFF\xD8";
/// Limits the time for decoding progressive JPEG files, which may contain any number of scans.
constexpr int kMaxJpegScans = 100;

Failure TooLarge(unsigned width, unsigned height) {
    return {Format("a picture of {0} x {1} pixels is too large", width, height)};
}

Result<Picture> DecodePng(ByteView file) {
    png_image image{.version = PNG_IMAGE_VERSION};
    if (!png_image_begin_read_from_memory(&image, file.data(), file.size())) return Failure{image.message};
    const Owned<png_image, png_image_free> cleanUp(&image);
    if (!Picture::IsValidSize(image.width, image.height)) return TooLarge(image.width, image.height);

    Picture picture(static_cast<int>(image.width), static_cast<int>(image.height));
    // Must follow the call that begins reading, because that call sets `format` to the file's own
    // layout. The library then converts grey, palette and opaque files to RGBA.
    image.format = PNG_FORMAT_RGBA;
    // Without this flag, 16-bit files that do not state their gamma would be read as linear and
    // look wrong.
    image.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;
    // A row stride of 0 means rows without gaps.
    if (!png_image_finish_read(&image, nullptr, picture.Pixels().data(), 0, nullptr)) return Failure{image.message};
    return picture;
}

/// The JPEG library reports errors by calling `Escape`, which must not return. `Escape` therefore jumps back to the
/// call of `setjmp`. The jump skips destructors, so functions that call the library must not have local objects with a
/// destructor.
struct JpegTrouble : jpeg_error_mgr {
    std::jmp_buf escape;
    // Only `Escape` overwrites this text, so it is the message that `Read` reports when
    // `LimitScans` jumps.
    char message[JMSG_LENGTH_MAX] = "too many scans";

    JpegTrouble() {
        // Fills in all handlers, so our own must be set afterwards.
        jpeg_std_error(this);
        error_exit = Escape;
        // Treats warnings as errors: they report damaged data, which the library would replace by grey.
        emit_message = [](j_common_ptr codec, int level) {
            // Levels from 0 upwards are trace messages, which are dropped.
            if (level < 0) Escape(codec);
        };
    }

    static void Escape(j_common_ptr codec) {
        // The cast requires that `err` points to a `JpegTrouble`, so the reader and the writer
        // both set it to their `trouble_`.
        auto& trouble = *static_cast<JpegTrouble*>(codec->err);
        trouble.format_message(codec, trouble.message);
        std::longjmp(trouble.escape, 1);
    }
};

// `codec_` keeps pointers to `trouble_` and `progress_`, so a reader must stay where it was
// created. Jumps are possible only while `Read` is running.
class JpegReader {
public:
    ~JpegReader() { jpeg_destroy_decompress(&codec_); }

    Result<Picture> Read(ByteView file) {
        codec_.err = &trouble_;
        // `setjmp` returns 0 at first, and 1 when an error jumps back here.
        if (setjmp(trouble_.escape)) return Failure{trouble_.message};
        jpeg_create_decompress(&codec_);
        // Must follow the creation of the codec, which clears all fields except `err` and the
        // client data.
        codec_.progress = &progress_;
        jpeg_mem_src(&codec_, file.data(), file.size());
        jpeg_read_header(&codec_, TRUE);
        if (!Picture::IsValidSize(codec_.image_width, codec_.image_height)) {
            return TooLarge(codec_.image_width, codec_.image_height);
        }
        ReadRows();
        return std::move(picture_);
    }

private:
    void ReadRows() {
        // Reading the header chooses a default colour space, so this must come after it and before
        // decompression starts. The library fills alpha with 255.
        codec_.out_color_space = JCS_EXT_RGBA;
        // Computes the output size. For a file with several scans, it also reads them here,
        // calling `LimitScans` as it goes.
        jpeg_start_decompress(&codec_);
        picture_ = Picture(static_cast<int>(codec_.output_width), static_cast<int>(codec_.output_height));
        while (codec_.output_scanline < codec_.output_height) {
            // The library writes directly into the picture. This relies on pixels of four bytes
            // that start with `r` and lie side by side in a row. Each call advances
            // `output_scanline`, which ends the loop.
            JSAMPROW row = &picture_.At(0, static_cast<int>(codec_.output_scanline)).r;
            jpeg_read_scanlines(&codec_, &row, 1);
        }
    }

    static void LimitScans(j_common_ptr codec) {
        // Scan 100 is still accepted, scan 101 jumps. The cast is valid because only the reader
        // installs this monitor.
        if (reinterpret_cast<j_decompress_ptr>(codec)->input_scan_number <= kMaxJpegScans) return;
        std::longjmp(static_cast<JpegTrouble*>(codec->err)->escape, 1);
    }

    JpegTrouble trouble_;
    jpeg_progress_mgr progress_{.progress_monitor = LimitScans};
    // Zeroed, so that the destructor finds nothing to release if creating the codec fails.
    jpeg_decompress_struct codec_{};
    Picture picture_;
};

class JpegWriter {
public:
    ~JpegWriter() {
        jpeg_destroy_compress(&codec_);
        std::free(output_);
    }

    Bytes Write(const Picture& picture, int quality) {
        codec_.err = &trouble_;
        if (setjmp(trouble_.escape)) throw std::runtime_error(trouble_.message);
        jpeg_create_compress(&codec_);
        jpeg_mem_dest(&codec_, &output_, &outputSize_);
        codec_.image_width = picture.Width();
        codec_.image_height = picture.Height();
        codec_.input_components = 4;
        codec_.in_color_space = JCS_EXT_RGBA;
        // Derives the file's colour space from `in_color_space`, so the input format must be set
        // before. It also resets the quality, which must therefore be set after.
        jpeg_set_defaults(&codec_);
        jpeg_set_quality(&codec_, quality, TRUE);
        WriteRows(picture);
        // The library stores the final buffer and size when compression finishes, so the copy must
        // come after `WriteRows`.
        return Bytes(output_, output_ + outputSize_);
    }

private:
    void WriteRows(const Picture& picture) {
        jpeg_start_compress(&codec_, TRUE);
        for (int y = 0; y < picture.Height(); ++y) {
            // The library's interface lacks `const`, but compression only reads the row.
            auto row = const_cast<JSAMPROW>(&picture.At(0, y).r);
            jpeg_write_scanlines(&codec_, &row, 1);
        }
        jpeg_finish_compress(&codec_);
    }

    JpegTrouble trouble_;
    jpeg_compress_struct codec_{};
    unsigned char* output_ = nullptr;
    unsigned long outputSize_ = 0;
};

}  // namespace

Result<Picture> PictureFile::Decode(ByteView file) {
    // Files shorter than a signature match neither prefix and reach the last line.
    if (AsText(file).starts_with(kPngSignature)) return DecodePng(file);
    if (AsText(file).starts_with(kJpegSignature)) return JpegReader().Read(file);
    return Failure{"neither a PNG nor a JPEG file"};
}

Bytes PictureFile::EncodePng(const Picture& picture) {
    png_image image{.version = PNG_IMAGE_VERSION,
                    .width = static_cast<png_uint_32>(picture.Width()),
                    .height = static_cast<png_uint_32>(picture.Height()),
                    .format = PNG_FORMAT_RGBA};
    // An upper bound for the file size. Writing replaces it by the actual size, to which the
    // buffer is then cut.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    Bytes file(size);
    if (!png_image_write_to_memory(&image, file.data(), &size, 0, picture.Pixels().data(), 0, nullptr)) {
        throw std::runtime_error(image.message);
    }
    file.resize(size);
    return file;
}

Bytes PictureFile::EncodeJpeg(const Picture& picture, int quality) { return JpegWriter().Write(picture, quality); }
